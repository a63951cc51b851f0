import { haptics } from '@/platform/haptics';
import type { RowToggle } from './rowRules';

/** Turns a toggle to a value, with the feel of a switch. */
export function flip(toggle: Pick<RowToggle, 'onChange'>, next: boolean): void {
  haptics.toggle(next);
  toggle.onChange(next);
}
