/*
 * Feeds call states to the sync under fake timers and checks the list of cards that reach the
 * phone. begin already shows a live call, so the first entry of that list is its card, and the
 * four seconds between transcript updates count from there.
 */
import type { CallSurfacePayload } from '@/native';
import { simulatedPhone } from '@/platform/simulated/phone';
import { record, work, type CallFields } from '@/presentation/records.fixture';
import { createCallSurfaceSync } from './callSurfaceSync';

// The fake clock moves Date.now along with the timers, and the sync needs both: it compares times
// as well as setting timeouts.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const said = (speaker: string, ...texts: string[]) =>
  ({
    transcriptSegments: texts.map((text) => ({ id: text, speaker, text, startMs: 0, final: true })),
  }) as unknown as CallFields;

function begin() {
  const setCallSurface = jest.fn(async (_: CallSurfacePayload | null) => {});
  const sync = createCallSurfaceSync({ native: { setCallSurface } });
  const live = { status: 'in-progress', mode: 'delegate', assistantJoined: true } as const;
  // Fields are laid over the live call afresh each time, so what an earlier show added is gone in
  // the next. null means no calls at all.
  const show = (fields: CallFields | null = {}) =>
    sync({
      calls: fields ? [record({ ...live, assistantStatus: 'active', ...fields })] : [],
      actor: 'owner',
      lines: [],
    });
  show();
  return {
    sync,
    show,
    setCallSurface,
    sent: () => setCallSurface.mock.calls.map(([card]) => card),
  };
}

test('words wait their turn, other changes do not, and nothing is sent twice', () => {
  const { show, sent } = begin();
  show();
  show(said('remote', 'One'));
  show(said('remote', 'One', 'Two'));
  // At 3999 ms only the first card is out. One more sends the newest held words, with a count of
  // 2. 'Three' is then held in turn, but the new name goes out at once in its place, so a count of
  // 3 is never sent.
  jest.advanceTimersByTime(3999);
  expect(sent()).toHaveLength(1);
  jest.advanceTimersByTime(1);
  show(said('remote', 'One', 'Two', 'Three'));
  show({ name: 'Ana', lineId: work.id });
  jest.advanceTimersByTime(10_000);
  expect(sent().map((card) => card?.transcriptCount)).toEqual([undefined, 2, undefined]);
});

test('while the app is away, where no timer runs, words are shown at once', () => {
  const { show, sent } = begin();
  const counts = () => sent().map((card) => card?.transcriptCount);
  show(said('remote', 'One'));
  // Leaving the app sends the held card straight away, as its timer might not run.
  simulatedPhone.background();
  expect(counts()).toEqual([undefined, 1]);
  show(said('remote', 'One', 'Two'));
  expect(counts()).toEqual([undefined, 1, 2]);
  // The simulated phone is shared, so it is brought back for the tests that follow.
  simulatedPhone.foreground();
});

test('a card that the phone did not take is sent again', async () => {
  const { show, sent, setCallSurface } = begin();
  setCallSurface.mockRejectedValueOnce(new Error('No.'));
  show(null);
  // Gives the rejection time to clear the memory of what was sent. Without it the second null
  // would count as a repeat and be skipped.
  await Promise.resolve();
  show(null);
  expect(sent().slice(1)).toEqual([null, null]);
});

test.each<[string, (show: ReturnType<typeof begin>['show']) => void]>([
  ['its summary is ready', (show) => show({ status: 'completed', postCallStatus: 'complete' })],
  ['the call is gone', (show) => show(null)],
  ['two minutes have passed', () => jest.advanceTimersByTime(120_000)],
])('a finished card is settled once %s, and then stays', (_, settle) => {
  const { show, sent } = begin();
  show({ status: 'completed' });
  settle(show);
  // Once settled, an empty list of calls must not take the card away, so no fourth entry follows.
  show(null);
  expect(sent().map((card) => [card?.stage, card?.outcomeSettled])).toEqual([
    ['answered', undefined],
    ['done', undefined],
    ['done', true],
  ]);
});

test.each<[string, (show: ReturnType<typeof begin>['show']) => void]>([
  ['the assistant speaks', (show) => show(said('assistant', 'Certainly.'))],
  ['a minute has passed', () => jest.advanceTimersByTime(60_000)],
])('after a reply no second one is offered until %s', (_, release) => {
  const { sync, show, sent } = begin();
  sync.replied('call-1', 'Take a message');
  // Either way out works alone: one more assistant segment than when the reply was sent, or the
  // end of the 60,000 ms hold. The actions are not transcript, so both changes skip the wait for
  // words.
  release(show);
  expect(sent().map((card) => card?.actions.includes('reply:0'))).toEqual([true, false, true]);
});
