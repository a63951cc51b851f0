/*
 * Runs useReadyNumber against made-up lines, orders and unanswered purchases. It checks which
 * number is shown, that previews need the build setting, and that a number turning ready gives a
 * single haptic. The mocks read variables that a test sets before it renders, so `show` has to
 * store the numbers first.
 */
import { simulatedPhone } from '@/platform/simulated/phone';
import { renderHook, settled } from '@/state/renderHook.fixture';
import type { KnownLine, KnownOrder } from '../steps/readyNumber';
import { useReadyNumber } from './useReadyNumber';

const line: KnownLine = { number: '+15105550100', label: 'Personal', voice: true };
const refused: KnownOrder = { number: '+15105550101', label: 'Personal', status: 'failed' };
const unanswered = '+15105550102';

type Numbers = { lines?: KnownLine[]; orders?: KnownOrder[]; unconfirmed?: string[] };
/**
 * Jest lifts the mock factories above the imports and lets them refer to outside variables only
 * when their names begin with "mock".
 */
let mockNumbers: Numbers;
let mockPreviews = false;

jest.mock('../steps/useOrderedNumbers', () => ({
  useOrderedNumbers: () => ({ lines: [], orders: [], checks: [], unconfirmed: [], ...mockNumbers }),
}));
jest.mock('@/platform/buildSettings', () => ({
  // A getter, so that the setting is read anew on each access. A plain property would keep the
  // value it had when the mock was built.
  get callUiPreviewEnabled() {
    return mockPreviews;
  },
}));

afterEach(() => {
  jest.useRealTimers();
  mockPreviews = false;
});

function show(numbers: Numbers, preview?: string) {
  mockNumbers = numbers;
  return renderHook(() => useReadyNumber(undefined, preview));
}

// An unanswered purchase outranks a refused order, as it may still go through, but gives way to a
// line that exists.
test.each([
  ['nothing', {}, unanswered],
  ['a refused order', { orders: [refused] }, unanswered],
  ['a line', { lines: [line] }, line.number],
])('an unanswered purchase beside %s', (_beside, numbers, shown) => {
  expect(show({ ...numbers, unconfirmed: [unanswered] }).current.ready?.number).toBe(shown);
});

test('only a test build previews a state', () => {
  expect(show({ lines: [line] }, 'failed').current.ready?.state).toBe('ready');
  mockPreviews = true;
  expect(show({ lines: [line] }, 'failed').current.ready?.state).toBe('failed');
});

test('a number that arrives is felt once', async () => {
  // The two functions left real let pending work finish while the preview's timer stands still.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick'] });
  mockPreviews = true;
  // The log is shared by whatever uses the simulated phone, so it is emptied in place before
  // counting.
  simulatedPhone.haptics.length = 0;
  const view = show({ lines: [line] }, 'arriving');
  expect(view.current).toMatchObject({ ready: { state: 'activating' }, arrived: false });
  // Exactly the preview's arrival delay. The hook remembers "activating" as the first state, which
  // is why "ready" now counts as an arrival.
  jest.advanceTimersByTime(3000);
  await settled();
  expect(view.current).toMatchObject({ ready: { state: 'ready' }, arrived: true });
  expect(simulatedPhone.haptics).toHaveLength(1);
});
