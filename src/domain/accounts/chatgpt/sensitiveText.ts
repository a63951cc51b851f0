// Only a service runs this, never the app.

import { ChatGPTWorkspaceUnavailable } from './chatGPTRecords';

/** Errs on the safe side: a year, or the end of a phone number, looks like a code too. */
const sensitive =
  /\b(?:verification|security|authentication|one[ -]time|passcode|password|otp|2fa|pin|\d{4,8})\b/i;

export const looksSensitive = (text: string): boolean => sensitive.test(text);

export const withheldIfSensitive = (text: string): string =>
  looksSensitive(text) ? '[Sensitive text withheld. Open Zandle to review.]' : text;

export function validateChatGPTActionText(text: string): string {
  if (!looksSensitive(text)) return text;
  throw new ChatGPTWorkspaceUnavailable({
    message: 'Use Zandle directly for sensitive text, passwords or one-time codes.',
  });
}
