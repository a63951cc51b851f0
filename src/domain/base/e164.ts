import { z } from 'zod';

const e164 = /^\+[1-9]\d{7,14}$/;

/**
 * The shape in which settings, records and keys hold phone numbers. It says nothing about whether
 * such a number exists.
 */
export const E164Number = z.string().regex(e164);

export function isE164Number(text: string | undefined): text is string {
  return text !== undefined && e164.test(text);
}
