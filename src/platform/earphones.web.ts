/*
 * Calls the listener when the simulated phone says its earphones aren't worn.
 */
import type * as Phone from './earphones';
import { simulatedPhone } from './simulated/phone';

export const onEarphonesRemoved: typeof Phone.onEarphonesRemoved = (listener) =>
  simulatedPhone.earphones.subscribe((worn) => {
    if (!worn) listener();
  });
