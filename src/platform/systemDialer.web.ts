/*
 * Adds the number to the simulated phone's `dialed` once `attempt` has returned.
 */
import { simulatedPhone } from './simulated/phone';

export async function openSystemDialer(number: string): Promise<void> {
  simulatedPhone.attempt('openSystemDialer');
  simulatedPhone.dialed.push(number);
  simulatedPhone.visitElsewhere();
}
