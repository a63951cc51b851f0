/*
 * Checks what the clean-up at start leaves in the secure store, here its web version over an
 * in-memory localStorage. Entries are put under no namespace, as older versions did, or under that
 * of one address; the marker entry names the address used last.
 */
import { memoryStorage } from '@/platform/browserStorage.fixture';
import { secureStorage } from '@/platform/secureStorage.web';
import { safelyPrepareNativeCredentialStorage } from './credentialMigration';
import { endpointStorageService } from './endpointStorage';

const here = endpointStorageService('https://a.example');
const elsewhere = endpointStorageService('https://b.example');
const credential = { 'vizez-auth_cookie': '{"c":1}', 'vizez-auth_session_data': '{"s":1}' };

const prepare = () => safelyPrepareNativeCredentialStorage(secureStorage, here, {});
const put = (entries: object, keychainService?: string) =>
  Object.entries(entries).forEach(([key, value]) =>
    secureStorage.setItem(key, value, { keychainService }),
  );
const kept = (keychainService: string) =>
  Object.keys(credential).map((key) => secureStorage.getItem(key, { keychainService }));

beforeEach(() => {
  globalThis.localStorage = memoryStorage();
});

test('credentials of older versions go, those of this address stay', async () => {
  put({ ...credential, 'vizez-connection': 'paired' });
  put(credential, here);
  await prepare();
  // The second run finds its own marker and must spare this address's entries. Three keys remain:
  // its two credentials and the marker.
  await prepare();
  expect(kept(here)).toEqual(Object.values(credential));
  expect(Object.keys(localStorage)).toHaveLength(3);
  expect(secureStorage.getItem('vizez-auth-endpoint-v2')).toBe(here);
});

// The older marker is read when the newer one is missing, so either leads to the other address's
// entries.
test.each(['vizez-auth-endpoint-v2', 'vizez-auth-endpoint'])(
  'another address, named by "%s", is signed out',
  async (marker) => {
    put({ [marker]: elsewhere });
    put(credential, elsewhere);
    await prepare();
    expect(kept(elsewhere)).toEqual([null, null]);
  },
);

test('nothing usable is left where a deletion fails', async () => {
  put({ 'vizez-auth-endpoint-v2': elsewhere });
  put(credential, elsewhere);
  const broken = jest.spyOn(secureStorage, 'deleteItemAsync').mockRejectedValue(new Error());
  await prepare();
  broken.mockRestore();
  // Both entries were overwritten with `{}` before the deletions were tried, and the failure
  // itself is swallowed.
  expect(kept(elsewhere)).toEqual(['{}', '{}']);
});
