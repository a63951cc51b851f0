/*
 * Checks the naming rules of previews: what survives a change of stage, which start times are
 * accepted, and that a link carries the start it was given.
 */
import { callPreviewReturn, previewCallView } from './previewCallView';
import { nextCallPreviewState, previewSheet, previewStartedAt } from './previewState';

test('a state keeps its persona and its long identity from stage to stage', () => {
  expect(nextCallPreviewState('request-unknown', 'ended')).toBe('ended-unknown');
  expect(nextCallPreviewState('identity-overflow-request-known', 'joined')).toBe(
    'identity-overflow-joined-known',
  );
});

test('a persona keeps the sheet closed, but not the stage’s call', () => {
  // The sheet is looked up with the suffix still on, so "connected-audio-task" finds none, while
  // the view drops it and finds the stage.
  expect(['connected-audio', 'connected-audio-task'].map(previewSheet)).toEqual([
    'audio',
    undefined,
  ]);
  expect(previewCallView('connected-audio-task').audio.action).toBe('choose');
});

// Refused in turn for being empty, zero, signed, fractional, too large for a safe integer, and an
// hour in the future.
test.each(['', '0', '+5', '1.5', '9'.repeat(20), String(Date.now() + 3_600_000)])(
  '"%s" is no start',
  (text) => expect(previewStartedAt(text)).toBeUndefined(),
);

test('the return link keeps the clock', () => {
  const view = previewCallView(undefined, previewStartedAt('1000'));
  expect(callPreviewReturn(view).url).toBe('vizez-app://qa-call?state=connected&startedAt=1000');
});
