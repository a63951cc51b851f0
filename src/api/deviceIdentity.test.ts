/*
 * Starts the device identity afresh for a phone with no native module, an outdated one and a
 * working one, and checks which id and which proof each gives.
 */
import { memoryStorage } from '@/platform/browserStorage.fixture';

let mockModule: object | null;
jest.mock('@/platform/buildSettings', () => ({
  buildSettings: { vizezAppVariant: 'development' },
}));
// Reads `mockModule` only when it is called, so the fresh modules get what `startWith` assigned
// before the import.
jest.mock('@/platform/nativeModules', () => ({ nativeModule: () => mockModule }));

/** The module is bound once in an app's life, so each test starts the app anew. */
function startWith(module: object | null) {
  globalThis.localStorage = memoryStorage();
  mockModule = module;
  jest.resetModules();
  return import('./deviceIdentity');
}

test('a development build without the native module has an id of its own, and no proof', async () => {
  const { getDeviceId, nativeDeviceProof } = await startWith(null);
  // Neither call finds a stored id. They agree because they share one pending question; asked
  // separately, each would make up an id of its own.
  const [one, other] = await Promise.all([getDeviceId(), getDeviceId()]);
  expect(one).toMatch(/^device_\d+_[a-z0-9]{1,12}$/);
  expect(other).toBe(one);
  expect(await nativeDeviceProof()).toEqual({});
});

test('a native module that is too old says so', async () => {
  const { getDeviceId, nativeDeviceProof } = await startWith({});
  // This failure doesn't count as a missing module, so no stored id takes its place.
  await expect(getDeviceId()).rejects.toMatchObject({ code: 'NATIVE_OUTDATED' });
  await expect(nativeDeviceProof()).rejects.toMatchObject({ code: 'NATIVE_OUTDATED' });
});

test('the phone answers for itself', async () => {
  const { getDeviceId, nativeDeviceProof } = await startWith({
    getDurableDeviceId: async () => 'pixel',
    getColdPushProof: async () => 'proof',
  });
  expect([await getDeviceId(), await nativeDeviceProof()]).toEqual([
    'pixel',
    { deviceProof: 'proof' },
  ]);
});
