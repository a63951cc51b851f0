/*
 * Plays series of drawings through `nextShownCall` and checks which of them give a call its
 * closing beat. Each drawing names only what differs from a usual one, in which there is no call,
 * nothing is minimized or moved, motion is full and the app is in front. A drawing without a view
 * therefore means that the call has gone.
 */
import type { CallView } from '../model/callView';
import { previewCallView } from '../preview/previewCallView';
import { endedWell, nextShownCall, type Drawing, type ShownCall } from './shownCall';

const live = previewCallView('connected');
const ended = previewCallView('ended');
const gone = {};

function after(...drawings: Partial<Drawing>[]): ShownCall {
  const usual = {
    view: undefined,
    minimized: false,
    reducedMotion: false,
    goesOnElsewhere: false,
    away: false,
  };
  // Each record is fed into the next drawing, starting from an empty one. The usual 6000 ms lie
  // beyond the 5000 ms within which a voice failure counts as a drop; the row with 4000 lies
  // inside.
  return drawings.reduce<ShownCall>(
    (shown, drawing) => nextShownCall(shown, { ...usual, msSinceVoiceFailure: 6000, ...drawing }),
    {},
  );
}

const endedAs = (status: string): CallView => ({ ...ended, call: { ...ended.call, status } });

// The second `gone` draws again after the beat has begun: with no view before or now, the record
// must come back unchanged.
test.each<[string, Partial<Drawing>[]]>([
  ['goes while it is live', [{ view: live }, gone]],
  ['ends and then goes', [{ view: live }, { view: ended }, gone, gone]],
])('a call that %s has its beat', (_, drawings) => {
  expect(after(...drawings).beat).toMatchObject({ view: { stage: 'ended' }, leaving: false });
});

// Where a further drawing follows `gone`, the beat has already begun and is taken away again, by
// the move, by leaving the app or by a new call. In the other rows it never begins.
test.each<[string, Partial<Drawing>[]]>([
  ['was never live', [{ view: previewCallView('incoming') }, { view: ended }, gone]],
  ['failed', [{ view: live }, { view: { ...ended, failed: true } }, gone]],
  ['was canceled', [{ view: live }, { view: endedAs('canceled') }, gone]],
  ['dropped 4 s ago', [{ view: live }, { msSinceVoiceFailure: 4000 }]],
  ['ends under reduced motion', [{ view: live }, { reducedMotion: true }]],
  ['is minimized', [{ view: live }, { view: live, minimized: true }]],
  ['ends while minimized', [{ view: live }, { view: live, minimized: true }, gone]],
  ['was moved to another device', [{ view: live }, { goesOnElsewhere: true }]],
  ['proves to have been moved', [{ view: live }, gone, { goesOnElsewhere: true }]],
  ['only followed a live one', [{ view: live }, { view: { ...ended, key: 'other' } }, gone]],
  ['ends while the app is away', [{ view: live }, { away: true }]],
  ['ended as the app was left', [{ view: live }, gone, { away: true }]],
  ['is followed by another', [{ view: live }, gone, { view: { ...live, key: 'other' } }]],
])('a call that %s has none', (_, drawings) => {
  expect(after(...drawings).beat).toBeUndefined();
});

test('a call is not remembered as connected through being minimized', () => {
  expect(endedWell(after({ view: live }, { view: ended }))).toBe(true);
  // The minimized drawing empties the record, so the ended view finds no earlier `connected` to
  // take over, and its own stage is not 'live'.
  expect(endedWell(after({ view: live }, { view: live, minimized: true }, { view: ended }))).toBe(
    false,
  );
});
