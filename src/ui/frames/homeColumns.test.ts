/*
 * Pins both sides of the split at 680, where 42% is 285.6 and rounds to 286, and the cap of 360.
 */
import { homeColumns } from './homeColumns';

test.each([
  [679, { split: false, recentsWidth: 0, detailWidth: 679 }],
  [680, { split: true, recentsWidth: 286, detailWidth: 394 }],
  [1000, { split: true, recentsWidth: 360, detailWidth: 640 }],
])('a window of %p is shared', (width, columns) => {
  expect(homeColumns(width)).toEqual(columns);
});
