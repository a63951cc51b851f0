/*
 * Drives the hook through a fake store, a fake network and fake timers, and looks at what it shows
 * on the first frame and after the request has ended. The store and the fetch mock are shared by
 * the tests, so both are emptied before each one.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useSocialProviders } from './useSocialProviders';

/**
 * Must match the key used by providerDiscovery, because the tests write to and read from the store
 * directly.
 */
const key = 'vizez.sign-in.providers.v1';
/**
 * Jest moves its mock factories above the imports and lets them refer to outside variables whose
 * names begin with "mock".
 */
const mockStored = new Map<string, string>();
const mockFetch = jest.fn();

jest.mock('@/platform/keyValueStorage', () => ({
  keyValueStorage: {
    getItemSync: (name: string) => mockStored.get(name) ?? null,
    setItem: async (name: string, value: string) => mockStored.set(name, value),
  },
}));
// The wrapper looks up mockFetch when it is called, not when the factory runs, by which time the
// constant has been set.
jest.mock('@/platform/http', () => ({ httpFetch: (...given: unknown[]) => mockFetch(...given) }));
jest.mock('@/api/apiBaseUrl', () => ({ apiBaseUrl: () => 'https://zandle.example' }));

const answer = (body: unknown) => mockFetch.mockResolvedValueOnce(Response.json(body));
/**
 * Advancing inside act lets pending promises and the state updates they cause finish before the
 * next check.
 */
const settle = (ms = 0) => act(async () => jest.advanceTimersByTimeAsync(ms));

beforeEach(() => {
  jest.useFakeTimers();
  mockStored.clear();
  // A reset also drops one-time answers that a test queued but didn't use.
  mockFetch.mockReset();
});

test('the last answer stands on the first frame, and outlives a dead network', async () => {
  mockStored.set(key, '{"apple":false,"google":true}');
  mockFetch.mockRejectedValueOnce(new TypeError('no network'));
  const { result } = renderHook(() => useSocialProviders());
  const known = { apple: false, google: true, loading: false, unavailable: false };
  expect(result.current).toMatchObject(known);
  await settle();
  expect(result.current).toMatchObject(known);
});

test.each([
  [
    { apple: 'true', google: true },
    { apple: false, google: true },
  ],
  [[], { apple: false, google: false }],
])('of %j the service offers %j, and the device remembers that', async (body, offered) => {
  // This entry lacks google and so counts as unknown, which is why the hook starts out loading.
  mockStored.set(key, '{"apple":true}');
  answer(body);
  const { result } = renderHook(() => useSocialProviders());
  expect(result.current.loading).toBe(true);
  await settle();
  expect(result.current).toMatchObject({ ...offered, loading: false, unavailable: false });
  expect(JSON.parse(mockStored.get(key)!)).toEqual(offered);
});

test('an unanswered question ends after five seconds and can be asked again', async () => {
  // This request settles only through its abort signal, so nothing but the timeout can end it.
  mockFetch.mockImplementationOnce(
    (_, { signal }: { signal: AbortSignal }) =>
      new Promise((_resolve, reject) => signal.addEventListener('abort', reject)),
  );
  const { result } = renderHook(() => useSocialProviders());
  // One millisecond short of the limit it is still loading; the next one tips it over.
  await settle(4999);
  expect(result.current).toMatchObject({ loading: true, unavailable: false });
  await settle(1);
  expect(result.current).toMatchObject({ loading: false, unavailable: true });
  answer({ apple: true, google: true });
  act(() => result.current.retry());
  expect(result.current).toMatchObject({ loading: true, unavailable: false });
  await settle();
  expect(result.current).toMatchObject({ apple: true, google: true, loading: false });
});
