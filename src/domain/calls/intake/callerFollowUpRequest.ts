import { resolveCallerNumber } from '../../contacts/numberResolution';
import { type CarriedIntake, intakeValue } from './callerIntake';

/** What the caller wants of the owner after the call. */
export type CallerFollowUpRequest =
  | { kind: 'callback'; number: string; name?: string }
  | { kind: 'request'; text: string; callbackNumber?: string };

const callBack =
  /^(?:please\s+)?call\s+(?:me\s+back|back(?:\s+me)?)(?:\s+(?:at|on)\s+(.+?))?[.!]?$/i;

/** A callback needs a number that the caller confirmed and did not contradict in the request. */
export function callerRequestedFollowUp(
  intake: CarriedIntake | undefined,
  lineCountry?: string,
): CallerFollowUpRequest | undefined {
  const text = intake && intakeValue(intake, 'requested_action')?.trim();
  if (!text) return undefined;
  const callback = intakeValue(intake, 'callback_number')?.trim();
  if (callback && !intake.callbackConfirmed) {
    return { kind: 'request', text, callbackNumber: callback };
  }
  const request = callBack.exec(text);
  const number = callback && resolveCallerNumber(callback, lineCountry);
  const named = request?.[1];
  const agrees = named === undefined || resolveCallerNumber(named, lineCountry) === number;
  if (!request || !number || !agrees) return { kind: 'request', text };
  const name = intakeValue(intake, 'caller_name')?.trim();
  return { kind: 'callback', number, ...(name !== undefined && { name }) };
}
