/*
 * Runs the photo hook against a mocked native module and counts the calls that reach it. The cache
 * lives at module level and outlasts a test, so the setup before each test has to empty it. Every
 * avatar here is one rendered hook, and tests wait with `settled` before they read what arrived.
 */
import { forgetContactPhotos } from '@/data';
import { registerStandIn } from '@/platform/nativeModules';
import { renderHook, settled } from '@/state/renderHook.fixture';
import { useContactPhoto } from './contactPhotos';

const contactPhoto = jest.fn<Promise<unknown>, [string]>();
/**
 * Rejects on purpose: forgetting photos has to go through even when the native side fails to clear
 * its own.
 */
const clearContactPhotos = jest.fn(() => Promise.reject(new Error('Not now.')));
registerStandIn('VizezContactDirectory', { contactPhoto, clearContactPhotos });

const avatars: { unmount(): void }[] = [];

function avatar(id: string) {
  const shown = renderHook(() => useContactPhoto(id));
  avatars.push(shown);
  return shown;
}

beforeEach(() => {
  // Unmounting comes first, because a mounted avatar would ask again once the photos are
  // forgotten. Forgetting itself calls the native clear, so that mock is reset after it.
  for (const shown of avatars.splice(0)) shown.unmount();
  forgetContactPhotos();
  clearContactPhotos.mockClear();
  contactPhoto.mockReset().mockImplementation(async (id) => `data:image/png,${id}`);
});

test("only the device's contacts are asked for, each once", async () => {
  // The two avatars of "android:1" share one request. The others fail the id pattern: no digits, a
  // letter after the digits, another prefix.
  const shown = ['android:1', 'android:1', 'android:', 'android:1a', 'google:1'].map(avatar);
  await settled();
  expect(contactPhoto.mock.calls).toEqual([['android:1']]);
  expect(shown.filter(({ current }) => current)).toHaveLength(2);
});

test('what is no image counts as no photo, and is not asked for again', async () => {
  // One answer is no image and the other request fails. Both are cached as undefined, so the two
  // later avatars cause no third call.
  contactPhoto.mockResolvedValueOnce('data:text/html,x').mockRejectedValueOnce(new Error('No.'));
  const shown = ['android:1', 'android:2'].map(avatar);
  await settled();
  shown.push(avatar('android:1'), avatar('android:2'));
  expect(shown.filter(({ current }) => current)).toEqual([]);
  expect(contactPhoto).toHaveBeenCalledTimes(2);
});

test('the oldest of 201 photos leaves the cache, but not the avatar that shows it', async () => {
  // Ids run from 0 to 200. The last photo makes 201 entries, so "android:0" is dropped, yet its
  // avatar still holds the photo in its own state. A new avatar for it must ask again, which is
  // call 202.
  const [first] = Array.from({ length: 201 }, (_, record) => avatar(`android:${record}`));
  await settled();
  expect(first?.current).toBe('data:image/png,android:0');
  expect(avatar('android:1').current).toBeDefined();
  expect(avatar('android:0').current).toBeUndefined();
  expect(contactPhoto).toHaveBeenCalledTimes(202);
});

test('a photo that arrives after the account has left is not kept', async () => {
  let arrive!: (photo: string) => void;
  // The first request stays open until after the forgetting. The avatar then asks a second time
  // and gets the default answer, and the late "old" photo is thrown away.
  contactPhoto.mockReturnValueOnce(new Promise((resolve) => (arrive = resolve)));
  const shown = avatar('android:1');
  forgetContactPhotos();
  await settled();
  arrive('data:image/png,old');
  await settled();
  expect([shown.current, avatar('android:1').current]).toEqual(
    Array(2).fill('data:image/png,android:1'),
  );
  expect(clearContactPhotos).toHaveBeenCalledTimes(1);
});
