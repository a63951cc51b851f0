import { noteOwnersDoing } from '@/platform/secondTap';

let returning = false;

/** Goes back to Home as if it had been there all along: the section comes in without its fade. */
export function returnFromSearch(navigate: () => void): void {
  returning = true;
  // Their press was a moment ago: the search has folded since.
  noteOwnersDoing();
  navigate();
}

export const returningFromSearch = (): boolean => returning;

/** The next change of section moves as ever. */
export function sectionFocused(): void {
  returning = false;
}
