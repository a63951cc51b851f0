import { memoryStorage } from '@/platform/browserStorage.fixture';
import { getDeviceId, nativeDeviceProof } from './deviceIdentity';

let mockModule: object | null;
jest.mock('@/platform/buildSettings', () => ({
  buildSettings: { vizezAppVariant: 'development' },
}));
jest.mock('@/platform/nativeModules', () => ({ nativeModule: () => mockModule }));
jest.mock('@/platform/secureStorage', () => jest.requireActual('@/platform/secureStorage.web'));

beforeEach(() => {
  globalThis.localStorage = memoryStorage();
});

test('a development build without the native module has an id of its own, and no proof', async () => {
  mockModule = null;
  const [one, other] = await Promise.all([getDeviceId(), getDeviceId()]);
  expect(one).toMatch(/^device_\d+_[a-z0-9]{1,12}$/);
  expect(other).toBe(one);
  expect(await nativeDeviceProof()).toEqual({});
});

test('a native module that is too old says so', async () => {
  mockModule = {};
  await expect(getDeviceId()).rejects.toMatchObject({ code: 'NATIVE_OUTDATED' });
  await expect(nativeDeviceProof()).rejects.toMatchObject({ code: 'NATIVE_OUTDATED' });
});

test('the phone answers for itself', async () => {
  mockModule = { getDurableDeviceId: async () => 'pixel', getColdPushProof: async () => 'proof' };
  expect([await getDeviceId(), await nativeDeviceProof()]).toEqual([
    'pixel',
    { deviceProof: 'proof' },
  ]);
});
