/*
 * Takes the longer of the given time and the simulated phone's `readingMs`.
 */
import type * as Phone from './readingTime';
import { simulatedPhone } from './simulated/phone';

export const readingTime: typeof Phone.readingTime = async (ms) =>
  Math.max(ms, simulatedPhone.readingMs);
