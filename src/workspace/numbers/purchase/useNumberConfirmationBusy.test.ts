/*
 * Takes the confirmation hook through a claim, a refused second one, a new claim after the
 * release, and the end of the workspace.
 */
import { act, renderHook } from '@/state/renderHook.fixture';
import { useNumberConfirmationBusy } from './useNumberConfirmationBusy';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

test('one claim is held at a time, and only its own release or the end of the workspace ends it', () => {
  const hook = renderHook(useNumberConfirmationBusy);
  const claims: ReturnType<typeof hook.current.beginNumberConfirmationBusy>[] = [];
  const begin = () => act(() => void claims.push(hook.current.beginNumberConfirmationBusy()));
  begin();
  begin();
  expect([hook.current.busy, claims[1]]).toEqual([true, null]);

  act(() => claims[0]!.release());
  expect(hook.current.busy).toBe(false);
  begin();
  // A late second release of the first claim must not free the one that is held now: `change` acts
  // only while its own claim is the held one.
  act(() => claims[0]!.release());
  expect([hook.current.busy, claims[0]!.isCurrent(), claims[2]!.isCurrent()]).toEqual([
    true,
    false,
    true,
  ]);

  hook.unmount();
  // Unmounting runs the cleanup from `holder.start`, which empties the store and makes `begin`
  // refuse from then on.
  expect(claims[2]!.isCurrent()).toBe(false);
  expect(hook.current.beginNumberConfirmationBusy()).toBeNull();
});
