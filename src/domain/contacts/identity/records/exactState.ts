import { z } from 'zod';
import { isPlainObject } from '../../../base/plainObject';
import { decodeExact } from '../../../base/record';
import { ContactIdentityState } from './identityState';

/**
 * The records that were looked through and found exact. Records are never changed once made, and
 * one state takes over nearly all of the last one's, so each is looked through only once.
 */
const exactRecords = new WeakMap<object, z.ZodType>();

const fields: Record<string, z.ZodType> = ContactIdentityState.shape;

/** Whether a value is a state to the letter: every field is sound, and there is none too many. */
export function isExactState(value: unknown): value is ContactIdentityState {
  return (
    isPlainObject(value) &&
    Object.keys(value).every((name) => Object.hasOwn(fields, name)) &&
    Object.entries(fields).every(([name, field]) => isExactField(field, value[name]))
  );
}

/** Takes note of a state that comes from decoding: whatever was too many is gone from it. */
export function noteDecodedState(state: ContactIdentityState): void {
  for (const [name, list] of Object.entries(state)) {
    const field = fields[name];
    if (!(field instanceof z.ZodArray) || !Array.isArray(list)) continue;
    for (const record of list) exactRecords.set(record, field.element as z.ZodType);
  }
}

function isExactField(field: z.ZodType, value: unknown): boolean {
  if (!(field instanceof z.ZodArray)) return decodeExact(field, value) !== undefined;
  const element = field.element as z.ZodType;
  return Array.isArray(value) && value.every((record) => isExactRecord(element, record));
}

function isExactRecord(schema: z.ZodType, record: unknown): boolean {
  if (!isPlainObject(record)) return false;
  if (exactRecords.get(record) === schema) return true;
  if (decodeExact(schema, record) === undefined) return false;
  exactRecords.set(record, schema);
  return true;
}
