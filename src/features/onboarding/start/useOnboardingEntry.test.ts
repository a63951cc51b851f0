/*
 * Checks how long useOnboardingEntry waits for a slow service, and where it leads once waiting
 * ends. The mocked stores don't announce changes, so a test swaps `mockPhone` and renders again to
 * deliver new data. The shared accounts never settle here, which keeps a newcomer waiting even
 * after the phone's data is fresh.
 */
import { renderHook } from '@/state/renderHook.fixture';
import { useOnboardingEntry } from './useOnboardingEntry';

const slowPhone = {
  hydrationState: 'cached',
  lines: [],
  numberAcquisitions: [],
  numberPurchaseChecks: [],
  portOrders: [],
};
let mockPhone: object;
let mockProgress: object | null = null;

jest.mock('@/workspace', () => ({
  useVizezShallow: (select: (phone: object) => unknown) => select(mockPhone),
}));
jest.mock('@/data', () => ({
  useSharedWorkspaces: () => ({
    settled: false,
    selected: { kind: 'personal' },
    directory: { workspaces: [], invitations: [] },
  }),
}));
jest.mock('../progress/useOnboardingProgress', () => ({
  useOnboardingProgress: () => ({ progress: mockProgress }),
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.useRealTimers();
  mockProgress = null;
});

test('a slow service is waited for ten seconds in all, whatever arrives meanwhile', () => {
  mockPhone = slowPhone;
  const entry = renderHook(useOnboardingEntry);
  jest.advanceTimersByTime(9999);
  // Fresh data outweighs the error, so the wait goes on, now for the accounts. The timer isn't
  // restarted by the change: 9999 ms and 1 ms more make up the full ten seconds.
  mockPhone = { ...slowPhone, hydrationState: 'fresh', error: 'Something else.' };
  entry.rerender(undefined);
  expect(entry.current.kind).toBe('wait');
  jest.advanceTimersByTime(1);
  entry.rerender(undefined);
  expect(entry.current.kind).toBe('home');
});

// Either sign is enough to end the wait at the first render, with no timer advanced.
test.each([{ reachable: false }, { error: 'Offline.' }])(
  'with %j it is not waited for',
  (state) => {
    mockPhone = { ...slowPhone, ...state };
    expect(renderHook(useOnboardingEntry).current.kind).toBe('home');
  },
);

test('a picker left during a purchase waits to hear of it, and opens out of reach', () => {
  mockProgress = { status: 'active', step: 'pick', path: 'forward' };
  mockPhone = slowPhone;
  const entry = renderHook(useOnboardingEntry);
  expect(entry.current.kind).toBe('wait');
  // A purchase check counts as an order, so the picker is not opened again and the path "forward"
  // goes on to "line".
  const numberPurchaseChecks = [{ number: '+15105550102' }];
  mockPhone = { ...slowPhone, hydrationState: 'fresh', numberPurchaseChecks };
  entry.rerender(undefined);
  expect(entry.current).toEqual({ kind: 'step', step: 'line' });
  // A new mount out of reach hears of no purchase, and falls back to the picker instead of Home.
  mockPhone = { ...slowPhone, reachable: false };
  expect(renderHook(useOnboardingEntry).current).toEqual({ kind: 'step', step: 'pick' });
});
