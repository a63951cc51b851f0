/*
 * Checks that labels become plain lower-case keys of at most 32 characters, numbered from 2 when
 * already taken.
 */
import { uniqueShortKey } from './uniqueShortKey';

test.each([
  ['Parking & Gate', [], 'parking-gate'],
  ['Parking & Gate', ['parking-gate'], 'parking-gate-2'],
  ['Parking & Gate', ['parking-gate', 'parking-gate-2'], 'parking-gate-3'],
  ['¿…?', [], 'item'],
  ['Café', [], 'caf'],
  ['A'.repeat(40), [], 'a'.repeat(32)],
])('%s beside %j', (label, taken, key) => {
  expect(uniqueShortKey(label, taken)).toBe(key);
});
