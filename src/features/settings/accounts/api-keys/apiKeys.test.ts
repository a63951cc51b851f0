/*
 * Checks the wording of keys, the request body, and how `useApiKeys` copes with a wrong clock,
 * late answers and a lost network. The request functions are mocked, so a test decides when and
 * how each read ends. `settled` lets pending work finish between steps, and hooks are unmounted so
 * that one test's list does not react during the next.
 */
import type { ApiKeyMetadata } from '@/domain';
import { settled } from '@/features/settings-kit/saves.fixture';
import { renderHook } from '@/state/renderHook.fixture';
import { NetworkFailure } from '@/platform/networkFailure';
import { setPhoneAhead } from '@/platform/serviceClock.fixture';
import { simulatedPhone } from '@/platform/simulated/phone';
import { apiKeyRequest, toggleApiKeyScope } from './apiKeyChoices';
import { loadApiKeys, revokeApiKey } from './apiKeyRequests';
import { activeApiKeyCount, apiKeyReach, apiKeyStatus } from './apiKeyWording';
import { useApiKeys } from './useApiKeys';

// Plain React state replaces the workspace's page error, so the hook runs without a workspace.
// React is required inside the factory because Jest moves mocks above the imports.
jest.mock('@/workspace', () => ({ usePageError: jest.requireActual('react').useState }));
jest.mock('./apiKeyRequests', () => ({
  loadApiKeys: jest.fn(),
  revokeApiKey: jest.fn(async () => {}),
  // Returns the whole key on purpose, so a later test can show that the list does not keep it.
  createApiKey: async () => ({ keyId: 'new', key: 'the whole key' }),
}));

const dayMs = 86_400_000;
/**
 * Noon on 5 March in local time, as months count from 0.
 */
const march = new Date(2027, 2, 5, 12).getTime();
/**
 * A key that was never used and has no expiry, unless `life` says otherwise.
 */
const key = (keyId: string, life?: Partial<ApiKeyMetadata>): ApiKeyMetadata => ({
  keyId,
  name: keyId,
  prefix: keyId,
  scopes: [],
  createdAt: 0,
  ...life,
});

test.each([
  [['calls:write', 'calls:read', 'recordings:read'], 'Calls and recordings'],
  [['calls:read', 'tasks:read', 'inbound:read'], 'Calls, tasks and incoming'],
  [['faxes:read'], 'Faxes:read'],
])('%j reaches "%s"', (scopes, reach) => expect(apiKeyReach(scopes)).toBe(reach));

// The last two rows mark the boundary: an expiry 1 ms after `now` still counts as active, one
// equal to `now` does not.
test.each([
  [{}, 'Never used · No expiry'],
  [{ expiresAt: march + 1 }, 'Never used · Expires Mar 5, 2027'],
  [{ expiresAt: march, lastUsedAt: march }, 'Last used Mar 5, 2027 · Expired'],
])('a key with %j reads "%s"', (life, status) => {
  expect(apiKeyStatus(key('a', life), march)).toBe(status);
});

test('a key that still works is not called expired on a phone whose clock is ahead', async () => {
  // The phone runs two days ahead and the key has one day left, so by the phone's own clock it
  // would have ended a day ago.
  const serviceTime = setPhoneAhead(2 * dayMs);
  const keys = [key('a', { expiresAt: serviceTime + dayMs })];
  jest.mocked(loadApiKeys).mockResolvedValue(keys);
  const list = renderHook(useApiKeys);
  await settled();
  const { now } = list.current;
  list.unmount();
  // Put back before the assertion, so a failure does not leave the clock ahead for the following
  // tests.
  setPhoneAhead(0);
  expect(activeApiKeyCount(keys, now)).toBe(1);
});

test("a request has its scopes in the table's order, and no days without an expiry", () => {
  const scopes = toggleApiKeyScope(['calls:read'], 'calls:write', true);
  // `toStrictEqual` would also fail on `expiresInDays: undefined`, which `toEqual` lets through.
  expect(apiKeyRequest(' Agent ', scopes, 'never')).toStrictEqual({
    name: 'Agent',
    scopes: ['calls:write', 'calls:read'],
  });
  expect(apiKeyRequest('a', scopes, '365').expiresInDays).toBe(365);
});

test('nothing older replaces a newer list or a change, and the list keeps no whole key', async () => {
  const reads: { resolve(keys: ApiKeyMetadata[]): void; reject(error: Error): void }[] = [];
  jest
    .mocked(loadApiKeys)
    .mockImplementation(() => new Promise((resolve, reject) => reads.push({ resolve, reject })));
  const list = renderHook(useApiKeys);
  await settled();
  // With the read made on mount there are now four unanswered reads, numbered 0 to 3.
  for (let more = 0; more < 3; more += 1) void list.current.reload();
  reads[2]!.resolve([key('a'), key('b')]);
  await settled();
  // Reads 0 and 1 began before read 2, which has already answered, so neither the empty list nor
  // the error may take effect.
  reads[0]!.resolve([]);
  reads[1]!.reject(new Error('Too late.'));
  void list.current.revoke('a');
  await settled();
  // Read 3 began before the revocation and still lists "a", which must not come back. Read 4 is
  // the one the revocation starts, and its failure must not undo the change.
  reads[3]!.resolve([key('a'), key('b')]);
  reads[4]!.reject(new Error('The refresh failed.'));
  void list.current.create(apiKeyRequest('new', [], '30'));
  await settled();
  // The new key comes first and has only its `keyId`: the text from the mocked answer was removed.
  expect(list.current.keys).toEqual([{ keyId: 'new' }, key('b')]);
  expect(list.current.error).toBeUndefined();
  list.unmount();
});

// With no answer to the revocation, the list is read again. A key still listed means failure, with
// a change error; a missing key counts as revoked, with none.
test.each([
  ['is still listed', [key('a')], undefined],
  ['is gone', [], true],
])('a revocation without an answer is judged by whether the key %s', async (_, listed, revoked) => {
  jest.mocked(loadApiKeys).mockResolvedValue(listed);
  // Rejects once only, so later tests get the mock's normal answer again.
  jest.mocked(revokeApiKey).mockRejectedValueOnce(new NetworkFailure());
  const list = renderHook(useApiKeys);
  await settled();
  expect(await list.current.revoke('a')).toBe(revoked);
  await settled();
  expect([list.current.keys, list.current.changeError === undefined]).toEqual([listed, !!revoked]);
  list.unmount();
});

test('keys that could not be read offline are read once the phone is online', async () => {
  jest
    .mocked(loadApiKeys)
    .mockRejectedValueOnce(new NetworkFailure())
    .mockResolvedValue([key('a')]);
  simulatedPhone.network.set('NONE');
  const list = renderHook(useApiKeys);
  await settled();
  expect(list.current.loadError).toMatch(/^You're offline/);
  // Nothing calls `reload` here: the change of network alone has to start the second read.
  simulatedPhone.network.set('WIFI');
  await settled();
  expect(list.current).toMatchObject({ keys: [key('a')], loadError: undefined });
  list.unmount();
});
