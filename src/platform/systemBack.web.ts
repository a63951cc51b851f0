/*
 * Listens to the simulated phone's back button and notes the owner's doing before asking the
 * listener.
 */
import type * as Phone from './systemBack';
import { noteOwnersDoing } from './secondTap';
import { simulatedPhone } from './simulated/phone';

export const onSystemBack: typeof Phone.onSystemBack = (listener) =>
  simulatedPhone.onBack(() => {
    noteOwnersDoing();
    return listener();
  });
