/*
 * Keeps the texts in localStorage through browserStorage, with a check that throws while
 * keyValuesFail is set.
 */
import { browserStorage } from './browserStorage';
import { simulatedPhone } from './simulated/phone';

export type { KeyValueStorage } from './keyValueStorage';

export const keyValueStorage = browserStorage('kv:', localStorage, () => {
  if (simulatedPhone.keyValuesFail) throw new Error('database or disk is full');
});
