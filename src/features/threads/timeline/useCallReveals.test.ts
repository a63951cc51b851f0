/*
 * Renders the hook over a single call and moves a fake clock to see when the call's details open.
 * The details link is replaced by a mock, and the anchor by one whose methods do nothing.
 */
import { personTimeline, projectConversations } from '@/presentation';
import { call } from '@/presentation/records.fixture';
import { renderHook } from '@/state/renderHook.fixture';
import type { TimelineAnchor } from './chatAnchor';
import { timelineRows } from './timelineRows';
import { useCallReveals } from './useCallReveals';

const mockOpen = jest.fn();
// Jest lifts this above the imports and lets it use only outer variables whose names begin with
// `mock`. The variable is read when the hook runs, by which time it is set.
jest.mock('@/features/call-details', () => ({ useCallDetailsLink: () => mockOpen }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function reveal(status: string) {
  mockOpen.mockClear();
  globalThis.requestAnimationFrame = () => 0;
  const calls = [call({ status })];
  const conversations = projectConversations({ history: [], calls, contactNames: new Map() });
  // Handed back, so that a test can mark the call as opened while the timer runs.
  const openedCall: { current: string | undefined } = { current: undefined };
  renderHook(() =>
    useCallReveals({
      rows: timelineRows(personTimeline(conversations, conversations[0]!)),
      anchor: { jumpToEnd() {}, revealArrival() {} } as unknown as TimelineAnchor,
      settled: true,
      callId: calls[0]!.id,
      openedCall,
      anchorIndex: 0,
    }),
  );
  return { openedCall, callId: calls[0]!.id };
}

test.each([
  ['at once over a live call, whose card has buttons', 'in-progress', 0],
  ['after a look at an ended one', 'completed', 350],
])('the details open %s', (_, status, lookMs) => {
  reveal(status);
  // Stops a millisecond short of the delay, so that the next one must bring the opening.
  if (lookMs > 0) jest.advanceTimersByTime(lookMs - 1);
  expect(mockOpen).toHaveBeenCalledTimes(0);
  jest.advanceTimersByTime(1);
  expect(mockOpen).toHaveBeenCalledTimes(1);
});

test('the details stay closed once the owner is at work in the conversation', () => {
  const { openedCall, callId } = reveal('completed');
  jest.advanceTimersByTime(100);
  // Set at 100 of the 350 ms; the timer still fires, but finds the call marked as opened.
  openedCall.current = callId;
  jest.advanceTimersByTime(1000);
  expect(mockOpen).toHaveBeenCalledTimes(0);
});
