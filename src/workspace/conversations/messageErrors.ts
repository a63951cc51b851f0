import {
  messageDeliveryFailure,
  smsCarrierOptOutCode,
  smsOptedOutGuidance,
  taggedError,
  type MessageRecord,
} from '@/domain';

export const messageReplayWarning =
  'Checking status may send this message if the server never received it.';
export const messageStatusCheckGuidance = `Delivery is not confirmed. ${messageReplayWarning}`;

type OfAttempt = { requestId: string; message: string };

/** The text may have gone out. Its request id is kept, so that asking again can't double it. */
export class MessageOutcomeUncertain extends taggedError('MessageOutcomeUncertain')<OfAttempt> {
  constructor(requestId: string) {
    super({ requestId, message: messageStatusCheckGuidance });
  }
}

/** The service gave up confirming the text. */
export class MessageFinalUncertain extends taggedError('MessageFinalUncertain')<OfAttempt> {
  constructor(requestId: string) {
    const message = 'Delivery could not be confirmed. Sending again may deliver a duplicate.';
    super({ requestId, message });
  }
}

export class MessageDefinitelyFailed extends taggedError('MessageDefinitelyFailed')<OfAttempt> {}

/** The service has the text, and tells what became of it once the carrier does. */
export class MessageLeftUncertain extends taggedError('MessageLeftUncertain')<{
  message: string;
}> {}

/** The recipient has replied STOP. */
export class MessagePolicyBlocked extends taggedError('MessagePolicyBlocked')<{
  message: string;
  code: 'SMS_OPTED_OUT';
  unsent: true;
}> {
  constructor(message = smsOptedOutGuidance) {
    super({ message, code: 'SMS_OPTED_OUT', unsent: true });
  }
}

export function failureOf({ id, errorCode }: MessageRecord): Error {
  if (errorCode === smsCarrierOptOutCode) return new MessagePolicyBlocked();
  return new MessageDefinitelyFailed({
    requestId: id,
    message: errorCode
      ? messageDeliveryFailure(errorCode)
      : 'Message could not be sent. Try again.',
  });
}

type Refusal = { status?: unknown; code?: unknown; unsent?: unknown };

export const refusalOf = (error: unknown): Refusal => (error instanceof Object ? error : {});

export function isDefinitelyUnsent(error: unknown): boolean {
  const { unsent, status, code } = refusalOf(error);
  return unsent === true || status === 401 || code === 'thread_claimed';
}

/** The texting rule that refused a send, if one did. */
export function policyCodeOf(error: unknown) {
  const { code } = refusalOf(error);
  return code === 'SMS_RECIPIENT_FIRST' || code === 'SMS_OPTED_OUT' ? code : undefined;
}
