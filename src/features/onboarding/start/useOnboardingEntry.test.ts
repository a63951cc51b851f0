import { renderHook } from '@/state/renderHook.fixture';
import { useOnboardingEntry } from './useOnboardingEntry';

const slowPhone = { hydrationState: 'cached', lines: [], numberAcquisitions: [], portOrders: [] };
let mockPhone: object;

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
  useOnboardingProgress: () => ({ progress: null }),
}));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a slow service is waited for ten seconds in all, whatever arrives meanwhile', () => {
  mockPhone = slowPhone;
  const entry = renderHook(useOnboardingEntry);
  jest.advanceTimersByTime(9999);
  mockPhone = { ...slowPhone, hydrationState: 'fresh', error: 'Something else.' };
  entry.rerender(undefined);
  expect(entry.current.kind).toBe('wait');
  jest.advanceTimersByTime(1);
  entry.rerender(undefined);
  expect(entry.current.kind).toBe('home');
});

test.each([{ reachable: false }, { error: 'Offline.' }])(
  'with %j it is not waited for',
  (state) => {
    mockPhone = { ...slowPhone, ...state };
    expect(renderHook(useOnboardingEntry).current.kind).toBe('home');
  },
);
