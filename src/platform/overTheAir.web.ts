/*
 * Plays the update service from one state of the simulated phone, and notes reloads and channel
 * changes there without carrying them out.
 */
import type * as Phone from './overTheAir';
import { simulatedPhone } from './simulated/phone';

function ask(name: string) {
  simulatedPhone.attempt(name);
  // Check and fetch read the same record. With 'withdrawn' the check finds an update, but the
  // fetch brings nothing new.
  return {
    isAvailable: simulatedPhone.overTheAir === 'new' || simulatedPhone.overTheAir === 'withdrawn',
    isNew: simulatedPhone.overTheAir === 'new',
    isRollBackToEmbedded: simulatedPhone.overTheAir === 'rolled-back',
  };
}

export const overTheAir: typeof Phone.overTheAir = {
  isEnabled: () => simulatedPhone.overTheAir !== 'off',
  running: () => ({ runtimeVersion: null, updateId: null }),
  check: async () => ask('checkForUpdate'),
  fetch: async () => ask('fetchUpdate'),
  reload: async () => void (simulatedPhone.reloads += 1),
  overrideChannel: async (channel) => void (simulatedPhone.updateChannel = channel),
};
