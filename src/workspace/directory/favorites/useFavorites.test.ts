/*
 * Runs the hook with real persistence over a simulated phone, from the first read to what a later
 * opening finds. Storage is shared by the tests, so each works in a scope of its own. Opening a
 * scope a second time plays a restart: the hook and its store are new, and only the stored values
 * carry over.
 */
import { createFavoritePersistence, workspaceCacheStore } from '@/data';
import { simulatedPhone } from '@/platform/simulated/phone';
import { act, renderHook } from '@/state/renderHook.fixture';
import { createUseFavorites } from './useFavorites';

// React expects this flag before `act` is used outside its own test tools.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

const settle = (work?: () => unknown) =>
  act(async () => {
    work?.();
    // A short real wait inside `act` lets the reads and saves finish and their redraws take place.
    await new Promise((resolve) => setTimeout(resolve, 5));
  });

async function open(scope: string) {
  const useFavorites = createUseFavorites(createFavoritePersistence(workspaceCacheStore));
  const hook = renderHook((shown) => useFavorites(shown.scope, shown.personal, 'epoch'), {
    props: { scope, personal: true },
  });
  await settle();
  return hook;
}

test('a favorite shows at once, survives a restart, and never shows in another workspace', async () => {
  const first = await open('one');
  const done = jest.fn();
  act(() => first.current.toggle('ann', done));
  // Checked without waiting, so the id is shown before its save has ended.
  expect(first.current).toMatchObject({ ids: ['ann'], saving: true });
  await settle();
  expect(done).toHaveBeenCalledWith(true);

  const again = await open('one');
  const { ids } = again.current;
  // A new activation with the same scope and epoch: the ids stay in sight while they are read
  // again, but changes are not taken.
  again.rerender({ scope: 'one', personal: false });
  expect(again.current).toMatchObject({ ids: ['ann'], ready: false });
  await settle();
  // The very same array, not just an equal one, so whatever is memoized on it holds.
  expect(again.current.ids).toBe(ids);
  again.rerender({ scope: 'other', personal: false });
  expect(again.current).toMatchObject({ ids: [], hasValue: false });
  await settle();
});

test('after a failed save nothing is taken until a retry has shown what is stored', async () => {
  const hook = await open('two');
  const done = jest.fn();
  simulatedPhone.keyValuesFail = true;
  await settle(() => hook.current.toggle('ann', done));
  simulatedPhone.keyValuesFail = false;
  // The phone works again by now; this false comes from the store refusing changes after the
  // failed save, not from another failure.
  await settle(() => hook.current.toggle('ben', done));
  expect(done.mock.calls).toEqual([[false], [false]]);
  expect(hook.current).toMatchObject({ ids: ['ann'], ready: false, error: expect.any(String) });

  await settle(hook.current.retry);
  expect(hook.current).toMatchObject({ ids: [], ready: true, error: null });
});

test('restoring takes only earlier favorites, and a choice made meanwhile holds', async () => {
  await workspaceCacheStore.setItem('vizez_favorites', JSON.stringify(['ann', 'ben', 'cy']));
  const hook = await open('three');
  // All three calls run before the restoration is saved. The toggles select 'ben' and deselect him
  // again with later numbers, so he ends up out although he was among the restored, and 'stranger'
  // was not on offer.
  await settle(() => {
    void hook.current.restore(['ann', 'ben', 'stranger']);
    hook.current.toggle('ben');
    hook.current.toggle('ben');
  });
  expect(hook.current).toMatchObject({ ids: ['ann'], legacyIds: ['cy'], saving: false });
  // Opened again to show that storage came to the same result as the screen.
  expect((await open('three')).current).toMatchObject({ ids: ['ann'], legacyIds: ['cy'] });
});
