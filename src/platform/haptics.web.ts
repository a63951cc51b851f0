/*
 * Adds the name of each haptic to the simulated phone's list, in the order of the calls, and makes
 * nothing vibrate.
 */
import type * as Phone from './haptics';
import { simulatedPhone } from './simulated/phone';

const note = (kind: string) => void simulatedPhone.haptics.push(kind);

export const haptics: typeof Phone.haptics = {
  select: () => note('select'),
  toggle: (on) => note(on ? 'toggle on' : 'toggle off'),
  longPress: () => note('longPress'),
  keyTap: () => note('keyTap'),
  confirm: () => note('confirm'),
  reject: () => note('reject'),
};
