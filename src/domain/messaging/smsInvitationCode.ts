import { z } from 'zod';

// Without I, O, 0 and 1, which people take for one another. 32 characters, so that every byte
// stands for one of them and all are equally likely.
const alphabet = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
const codeLength = 12;

export const SmsInvitationCode = z.string().regex(new RegExp(`^[${alphabet}]{${codeLength}}$`));

export function newSmsInvitationCode(
  randomBytes: Uint8Array = crypto.getRandomValues(new Uint8Array(codeLength)),
): string {
  return Array.from(randomBytes, (byte) => alphabet.charAt(byte % alphabet.length)).join('');
}

/** A code as people type it. Whether it is one remains to be seen. */
export function normalizeSmsInvitationCode(text: string): string {
  return text.toUpperCase().replace(/[\s\p{Pd}]/gu, '');
}

export function formatSmsInvitationCode(code: string): string {
  return code.match(/.{1,4}/gs)?.join('-') ?? '';
}
