import type { WorkspaceLine } from '@/domain';

/** The way to the person's card, or to making one. */
export type ContactEntry = { saved: boolean; open(): void };

/** What the bar offers. Whatever is absent is left out. */
export type BarOffers = {
  contact?: ContactEntry;
  onCall?: () => void;
  onAssistant?: () => void;
  lineChoice?: { value: string; lines: readonly WorkspaceLine[]; onChange(lineId: string): void };
};

export const offersLines = ({ lineChoice }: BarOffers) => (lineChoice?.lines.length ?? 0) > 1;

export const offersMenu = (offers: BarOffers) =>
  Boolean(offers.onAssistant ?? offers.contact) || offersLines(offers);

const layout = { titleStart: 64, action: 48, endInset: 16, gap: 8 };

/** The system's bar lets a title run under the actions, so its width is worked out here. */
export function titleRoom(windowWidth: number, offers: BarOffers): number {
  const actions = Number(offers.onCall !== undefined) + Number(offersMenu(offers));
  return windowWidth - layout.titleStart - actions * layout.action - layout.endInset - layout.gap;
}
