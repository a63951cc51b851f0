/*
 * Pins down which colour texts are read, which are refused, and how colours come back out as
 * lower-case hex.
 */
import { composite, parseColor, withAlpha } from './colorText';

test.each([
  ['#3D5F90', [61, 95, 144, 1]],
  ['#ffffff80', [255, 255, 255, 128 / 255]],
  ['rgb(1, 2,3)', [1, 2, 3, 1]],
  ['rgba(120,120,128,0.36)', [120, 120, 128, 0.36]],
  ['rgb(7)', [7, 0, 0, 1]],
])('%s is read', (color, channels) => {
  expect(parseColor(color)).toEqual(channels);
});

test.each(['white', '#fff', '#ffffff8', ' #ffffff', 'rgba(0,0,0', 'rgb(0)(1)', 'rgb(0,0,x)'])(
  '"%s" is no colour',
  (color) => expect(() => parseColor(color)).toThrow(`Unsupported colour: ${color}`),
);

// Black at 0.5 over white gives 127.5, which rounds up to 128, or 80 in hex. An alpha byte of 80
// means 128 / 255, a little more than half, so it leaves 127, or 7f.
test.each([
  ['rgba(0,0,0,0.5)', '#ffffff', '#808080'],
  ['#00000080', '#ffffff', '#7f7f7f'],
  ['#ABCDEF', '#ffffff', '#abcdef'],
])('%s over %s gives %s', (foreground, background, result) => {
  expect(composite(foreground, background)).toBe(result);
});

test.each([
  ['#3D5F90', 0.38, '#3d5f9061'],
  ['#3d5f9012', 1.5, '#3d5f90ff'],
  ['#3D5F90', -1, '#3d5f9000'],
])('%s at %s is %s', (color, alpha, result) => {
  expect(withAlpha(color, alpha)).toBe(result);
});

test('an alpha is given only to hex colours', () => {
  expect(() => withAlpha('rgba(0,0,0,0.32)', 1)).toThrow(
    'withAlpha needs a #rrggbb colour, got rgba(0,0,0,0.32)',
  );
});
