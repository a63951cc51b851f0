/*
 * Pins the status text of preview calls at fixed times. The props are put together as WideHeader
 * does it, and `now` is counted from the view's own start, so the real clock has no part in the
 * result.
 */
import type { CallView } from '../model/callView';
import { previewCallView } from '../preview/previewCallView';
import { needsYouHeaded, statusLineProps, statusWording } from './statusWording';

// Undefined is an expected result here: a plain connected call has no status text. The 59,900 ms
// row shows that part seconds are dropped, not rounded up to a minute.
test.each([
  ['connected', 59_900, undefined],
  ['assisted', 0, 'Your assistant is on the call'],
  ['request-unknown', 65_000, 'Screening · 1:05'],
  ['listening-known', 5000, "Listening, muted · Marcus can't hear you · 0:05"],
  ['end-unconfirmed-live', 0, 'Call end unconfirmed'],
  ['ended', 0, 'Call ended · 0:00'],
  ['ended', 59_900, 'Call ended · 59 sec'],
])('"%s" after %d ms reads %j', (state, ms, text) => {
  const view = previewCallView(state);
  const props = { ...statusLineProps(view), headed: needsYouHeaded(view) };
  expect(statusWording(props, view.startedAt + ms)?.text).toBe(text);
});

test('a call on hold says so until its end, which the screen draws from the last live view', () => {
  // `held` stays true in the ended copy, so the second text proves that the end outranks the hold.
  const live = { ...previewCallView('connected'), held: true };
  const textOf = (view: CallView) => statusWording(statusLineProps(view), view.startedAt)?.text;
  expect([textOf(live), textOf({ ...live, stage: 'ended' })]).toEqual([
    'On hold',
    'Call ended · 0:00',
  ]);
});
