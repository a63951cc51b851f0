import { simulatedPhone } from './simulatedPhone';

export async function openSystemDialer(number: string): Promise<void> {
  simulatedPhone.dialed.push(number);
}
