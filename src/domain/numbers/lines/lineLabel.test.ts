/*
 * Checks `labelOwnedLine` against a single line: names that are cleaned and accepted, then inputs
 * that are refused with their status and message.
 */
import { labelOwnedLine } from './lineLabel';

const line = { id: 'line-1', label: 'Work', number: '+14155550100' };

test.each([
  ['  Home  ', 'Home'],
  ['😀'.repeat(40), '😀'.repeat(40)],
  ['Home \ud83d', 'Home'],
])('names a line %j', (label, named) => {
  expect(labelOwnedLine({ lineId: 'line-1', label }, [line])).toEqual({ ...line, label: named });
});

const invisible = 'Use a visible line name between 1 and 40 characters.';

test.each([
  [{ lineId: 'line-1', label: 'a'.repeat(41) }, 400, invisible],
  [{ lineId: 'line-1', label: '   ' }, 400, invisible],
  [{ lineId: 'line-1', label: 'My\tline' }, 400, invisible],
  [{ lineId: 'line-1', label: 'My\u200f line' }, 400, invisible],
  [{ lineId: 'line-1' }, 400, 'Choose a line and label.'],
  [{ lineId: 'line-2', label: 'Home' }, 404, 'This line is no longer available to rename.'],
])('refuses %j', (input, status, message) => {
  expect(() => labelOwnedLine(input, [line])).toThrow(expect.objectContaining({ status, message }));
});
