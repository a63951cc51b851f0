import { isEmergencyNumber, numberCharacters } from '@/domain';
import { openSystemDialer } from '@/platform/systemDialer';
import { destinationResult } from '../compose/dialInput';

/** The phone itself makes such a call, whatever the app is doing. Gives a sentence if it can't. */
export async function openInSystemDialer(number: string): Promise<string | undefined> {
  try {
    await openSystemDialer(numberCharacters(number));
    return undefined;
  } catch {
    // The dialing rule's refusal says where an emergency call has to be made.
    const refusal = isEmergencyNumber(number) && destinationResult(number, '').error;
    return refusal || 'Use the system Vuvov app for this call.';
  }
}
