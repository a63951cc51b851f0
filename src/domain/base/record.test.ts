/*
 * Runs each value through both readers of records, to show where dropping an unknown field and
 * refusing the value for it part ways.
 */
import { z } from 'zod';
import { decode, decodeExact } from './record';

const Person = z.object({
  name: z.string().min(1),
  note: z.string().optional(),
  numbers: z.array(z.object({ number: z.string() })).optional(),
});

test.each([
  ['drops unknown fields', { name: 'Ada', age: 3 }, { name: 'Ada' }, undefined],
  ['refuses whole', { name: '', note: 'x' }, undefined, undefined],
  ['null is not absent', { name: 'Ada', note: null }, undefined, undefined],
  [
    'unknown fields at any depth',
    { name: 'Ada', numbers: [{ number: '1', kind: 'home' }] },
    { name: 'Ada', numbers: [{ number: '1' }] },
    undefined,
  ],
  [
    'a fitting record',
    { name: 'Ada', numbers: [{ number: '1' }] },
    { name: 'Ada', numbers: [{ number: '1' }] },
    { name: 'Ada', numbers: [{ number: '1' }] },
  ],
])('%s', (_name, value, loose, exact) => {
  // The third column is what decode gives and the fourth what decodeExact gives; undefined is a
  // refusal. A null note fails in both, as an optional field admits only undefined.
  expect(decode(Person, value)).toEqual(loose);
  expect(decodeExact(Person, value)).toEqual(exact);
});
