/*
 * Checks the toned colours and the mood that each preview call gives its poster.
 */
import { previewCallView } from '../preview/previewCallView';
import { callPoster } from './posterPaint';
import { posterTone } from './posterTone';

// Alpha is dropped from the result. Lightness is the mean of the highest and lowest channel:
// #3030a6 gives (48 + 166) / 2 / 255, about 0.42.
test.each([
  ['#9c4400', 0.62, '#d39769'],
  ['rgba(0, 0, 255, 0.5)', 0.42, '#3030a6'],
  ['#20202080', 0.5, '#808080'],
])('%s at the lightness %d is %s', (color, lightness, toned) => {
  expect(posterTone(color, lightness)).toBe(toned);
});

// An unknown caller outranks the assistant: "request" is "assistant", but "request-unknown" is
// "trust".
test.each([
  ['incoming', 'line'],
  ['request', 'assistant'],
  ['assisted', 'assistant'],
  ['joined', 'line'],
  ['request-unknown', 'trust'],
  ['joined-unknown', 'trust'],
])('the mood of "%s" is "%s"', (state, mood) => {
  expect(callPoster(previewCallView(state)).mood).toBe(mood);
});
