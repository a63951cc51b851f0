import { z } from 'zod';

/**
 * Records are zod schemas. Everything that comes from the service, the phone or storage goes
 * through one of these before use: a value that breaks any rule is refused whole, and `null` is
 * never an absent field. `undefined` is the refusal, so compare with it rather than testing truth.
 */

/** Reads a value, dropping fields the record does not know. */
export function decode<S extends z.ZodType>(record: S, value: unknown): z.output<S> | undefined {
  const result = record.safeParse(value);
  return result.success ? result.data : undefined;
}

/** Reads a value, refusing it when it carries a field, at any depth, that the record does not know. */
export function decodeExact<S extends z.ZodType>(
  record: S,
  value: unknown,
): z.output<S> | undefined {
  const decoded = decode(record, value);
  return decoded !== undefined && keepsEveryField(value, decoded) ? decoded : undefined;
}

/** The JSON value of a record. A record that breaks its own rules is a fault of the caller, so this throws. */
export function encode<S extends z.ZodType>(record: S, value: z.output<S>): z.input<S> {
  return z.encode(record, value);
}

function keepsEveryField(given: unknown, kept: unknown): boolean {
  if (typeof given !== 'object' || given === null) return true;
  if (typeof kept !== 'object' || kept === null) return false;
  return Object.entries(given).every(
    ([name, value]) =>
      Object.hasOwn(kept, name) && keepsEveryField(value, (kept as Record<string, unknown>)[name]),
  );
}
