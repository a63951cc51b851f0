import { failedMessageStatuses, type MessageRecord } from './messageRecord';
import { isSmsCommand } from './smsConsent';
import { smsRefusal } from './smsPolicyError';

export const smsOptOutFooter = 'Reply STOP to opt out';
const addedFooter = `\n\n${smsOptOutFooter}`;

/** The longest text a carrier takes, with whatever the texting rules add to it. */
export const smsLengthLimit = 1600;

/**
 * The text as it goes out: the first one that reaches a number says how to opt out. A command goes
 * without, since nobody's machine would understand it then.
 */
export function firstContactSmsText(
  text: string,
  lineId: string,
  to: string,
  messages: readonly MessageRecord[],
): string {
  const reached = messages.some(
    (message) =>
      !message.incoming &&
      message.lineId === lineId &&
      message.to === to &&
      message.providerSid &&
      message.status !== 'uncertain' &&
      !failedMessageStatuses.includes(message.status) &&
      !isSmsCommand(message.text),
  );
  const goesAsItIs = reached || text.endsWith(smsOptOutFooter) || isSmsCommand(text);
  const full = goesAsItIs ? text : text + addedFooter;
  if (full.length > smsLengthLimit) {
    throw smsRefusal(
      'SMS_TOO_LONG',
      'Shorten this first message to make room for the opt-out footer.',
    );
  }
  return full;
}

/** What was written of a text that may have gone out with the footer. */
export function textWithoutFooter(text: string): string {
  return text.endsWith(addedFooter) ? text.slice(0, -addedFooter.length) : text;
}
