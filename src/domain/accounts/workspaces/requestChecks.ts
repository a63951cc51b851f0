import type { z } from 'zod';
import { decode } from '../../base/record';
import { hasControlCharacter, hasVisibleCharacter } from '../../base/texts';
import { refusal } from './refusal';

export function validRequest<S extends z.ZodType>(record: S, value: unknown): z.output<S> {
  return valid(record, value, 'Invalid request.');
}

/** Reads what a client sent. */
export function validBody<S extends z.ZodType>(record: S, body: unknown): z.output<S> {
  return valid(record, body, 'Check the account details and try again.');
}

function valid<S extends z.ZodType>(record: S, value: unknown, otherwise: string): z.output<S> {
  const decoded = decode(record, value);
  if (decoded === undefined) throw refusal('invalid', otherwise);
  return decoded;
}

/** The name as it is kept. Its length has been checked as it was sent, before this trims it. */
export function visibleWorkspaceName(name: string): string {
  const trimmed = name.trim();
  if (!hasVisibleCharacter(trimmed) || hasControlCharacter(trimmed)) {
    throw refusal('invalid', 'Give the account a visible name.');
  }
  return trimmed;
}
