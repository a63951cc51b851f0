/*
 * Decodes the request id and number that start the proof of a cell, and makes the refusals for bad
 * input and for an id already used with another number.
 */
import { z } from 'zod';
import { E164Number } from '../../base/e164';
import { decode } from '../../base/record';
import { RequestId } from '../../base/requestId';
import { type CellularForwardingRejected, cellularRefusal } from './cellularForwardingRejected';

const CellularNumberInput = z.object({ requestId: RequestId, number: E164Number });

export function cellularNumberInput(input: unknown): z.infer<typeof CellularNumberInput> {
  const given = decode(CellularNumberInput, input);
  if (!given) throw cellularRefusal('invalid', 'Enter your cell number with its country code.');
  return given;
}

/** A request id stands for one number for good. */
export function otherNumber(): CellularForwardingRejected {
  // Returned rather than thrown, so the caller writes the throw.
  return cellularRefusal('conflict', 'That verification request belongs to another number.');
}
