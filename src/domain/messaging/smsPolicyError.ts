import { taggedError } from '../base/taggedError';

const statuses = {
  SMS_POLICY_UNAVAILABLE: 503,
  SMS_OPTED_OUT: 403,
  SMS_TOO_LONG: 400,
  SMS_RECIPIENT_FIRST: 403,
  SMS_MANUAL_REPLY_REQUIRED: 403,
  SMS_FIRST_REPLY_PENDING: 409,
} as const;

export type SmsPolicyCode = keyof typeof statuses;

/** The texting rules refuse a text. Nothing was sent. */
export class SmsPolicyError extends taggedError('SmsPolicyError')<{
  status: number;
  code: SmsPolicyCode;
  unsent: boolean;
  /** One whole sentence for people. */
  message: string;
}> {}

export function smsRefusal(code: SmsPolicyCode, message: string): SmsPolicyError {
  return new SmsPolicyError({ status: statuses[code], code, unsent: true, message });
}

/** Nothing goes out while the rules can't be asked. */
export function smsPolicyUnavailable(): SmsPolicyError {
  return smsRefusal(
    'SMS_POLICY_UNAVAILABLE',
    'Texting safety checks are unavailable. No message was sent; try again later.',
  );
}

// The app tells these two refusals by their sentences, so each is written only here.
export const smsOptedOutGuidance =
  'This person opted out of texts from this line and has to text START before you can write again.';
export const smsRecipientFirstGuidance =
  'This person has to text this line first before you can reply.';
