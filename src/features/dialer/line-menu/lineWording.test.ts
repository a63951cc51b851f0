/*
 * Checks label cutting at the default room, at the four-character minimum, after a space and
 * beside an emoji.
 */
import { fittedLabel } from './lineWording';

test.each([
  ['Seventeen letters', undefined, 'Seventeen letters'],
  ['Studio landline north', undefined, 'Studio landline…'],
  ['London', 100, 'Lon…'],
  ['Ab🏠 flat', 100, 'Ab…'],
])('"%s" in a room of %s is "%s"', (label, room, shown) => {
  expect(fittedLabel(label, room)).toBe(shown);
});
