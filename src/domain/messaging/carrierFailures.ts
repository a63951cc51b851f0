/** The carrier's code for a text refused because its recipient replied STOP. */
export const smsCarrierOptOutCode = '40300';

/**
 * The keys are strings, so a numeric code would find nothing. A reason is a clause without a full
 * stop, because it is set between "Not delivered:" and the code. The opt-out entry uses the
 * exported constant, which keeps both on the same code.
 */
const reasons = new Map([
  ['40001', "this number looks like a landline or can't receive texts"],
  ['40002', 'the carrier temporarily flagged this text as spam'],
  ['40003', 'the carrier blocks texts from this number as spam'],
  ['40004', "the recipient's carrier rejected this text"],
  ['40005', 'this text expired before it could be delivered'],
  ['40008', "the recipient's carrier didn't accept this text"],
  ['40010', 'this carrier requires sender registration'],
  ['40011', 'the carrier is temporarily limiting texts from this number'],
  ['40012', "the carrier says this number isn't valid"],
  ['40016', "T-Mobile's sending limit for this number was reached"],
  ['40017', 'AT&T rejected this text as spam'],
  ['40018', "AT&T's sending limit for this number was reached"],
  ['40019', "AT&T rejected this number's registration details"],
  [smsCarrierOptOutCode, 'this recipient opted out by replying STOP'],
  ['40301', "texting this number isn't supported"],
  ['40306', 'this route requires an alphanumeric sender, which cannot receive replies'],
  ['40309', 'messaging to this destination is not enabled'],
  ['40310', "this isn't a valid number to text"],
]);

/** What a carrier's code means, or nothing for a code without a known meaning. */
export function carrierMessageReason(code: string): string | undefined {
  // An unknown code stays undefined through the && below. Code 40017 gives "Not delivered: AT&T
  // rejected this text as spam (40017)".
  const reason = reasons.get(code);
  return reason && `Not delivered: ${reason} (${code})`;
}

/**
 * Has a text for every code: an unknown 99999 gives "Not delivered (carrier code 99999)".
 */
export function messageDeliveryFailure(code: string): string {
  return carrierMessageReason(code) ?? `Not delivered (carrier code ${code})`;
}
