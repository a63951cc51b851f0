import type { z } from 'zod';
import { decode } from '@/domain/base/record';
import { refused } from '@/domain/calls/liveError';

/** Reads what a client sent, or refuses it with a sentence. */
export function accept<Schema extends z.ZodType>(
  record: Schema,
  body: unknown,
  otherwise: string,
): z.output<Schema> {
  const value = decode(record, body);
  if (value === undefined) throw refused(400, otherwise);
  return value;
}
