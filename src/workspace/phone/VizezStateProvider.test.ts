/*
 * Checks what views get when the phone handed to the provider changes. `show` puts a record in a
 * store, the wrapper passes it on as `vizez`, and the hook under test meets it through the
 * context. The cases cover redrawing by slice, actions kept across a change of account and the
 * life of a save scope; the last table calls the status selector directly.
 */
import { createElement, type PropsWithChildren } from 'react';
import { createStore, useStore } from '@/state';
import { act, renderHook } from '@/state/renderHook.fixture';
import { useSettingSaveScope } from '../settings/settingSaveScope';
import { workspaceSyncStatus } from './phoneSelectors';
import type { VizezModel } from './vizezModel';
import { useVizezActions, useVizezShallow, VizezStateProvider } from './VizezStateProvider';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

const phoneOf = (workspaceIdentity: string, fields: object = {}) =>
  ({
    account: { id: 'maya' },
    workspaceIdentity,
    connected: true,
    refresh: () => workspaceIdentity,
    ...fields,
  }) as unknown as VizezModel;

function under<Value>(useHook: () => Value) {
  const shown = createStore(phoneOf('personal'));
  // A change of the store redraws this wrapper with the same `children`, so React leaves the
  // hook's component alone unless its own subscription asks for a drawing. The counts of
  // `drawings` rest on that.
  const Provider = ({ children }: PropsWithChildren) =>
    createElement(VizezStateProvider, { vizez: useStore(shown) }, children);
  const hook = renderHook(useHook, { wrapper: Provider });
  return { hook, show: (vizez: VizezModel) => act(() => shown.set(vizez)) };
}

test('a view is drawn for its own slice alone', () => {
  const { hook, show } = under(() => useVizezShallow(({ connected }) => ({ connected })));
  show(phoneOf('personal', { error: 'Something else' }));
  expect(hook.drawings).toBe(1);
  show(phoneOf('personal', { connected: false }));
  expect([hook.drawings, hook.current]).toEqual([2, { connected: false }]);
});

test('an action that was taken earlier reaches the phone of the moment', () => {
  const { hook, show } = under(() => [useVizezActions(), useVizezActions('personal')] as const);
  const refreshes = hook.current.map((actions) => actions.refresh);
  expect(refreshes.map((refresh) => refresh())).toEqual(['personal', 'personal']);
  // From here the shown forwarder reads 'family' out of the store, while the personal one goes
  // through `personalOf` to the nested phone.
  show(phoneOf('family', { personal: phoneOf('personal') }));
  expect(refreshes.map((refresh) => refresh())).toEqual(['family', 'personal']);
  expect(hook.current[0].refresh).toBe(refreshes[0]);
  // A forwarder is made for whatever name is asked for; only calling it finds that the phone has
  // no such function.
  expect(() => hook.current[0].endCall()).toThrow('Vuvov has no action endCall.');
});

test('a save scope that has ended stays ended when its account is shown again', () => {
  const { hook, show } = under(useSettingSaveScope);
  const first = hook.current;
  show(phoneOf('family'));
  show(phoneOf('personal'));
  // The same account brings the same key back, so the key alone can't tell that the first scope is
  // over.
  expect(hook.current.key).toBe(first.key);
  expect([first.isCurrent(), hook.current.isCurrent()]).toEqual([false, true]);
});

// The first row is unreachable too, which fixes the order: the storage error wins.
test.each([
  [{ localStorageError: 'Full', reachable: false }, 'storage-error'],
  [{ reachable: false }, 'offline'],
  [{ connected: false }, 'refreshing'],
  [{ dataProvenance: 'cache' }, 'refreshing'],
  [{ dataProvenance: 'network' }, undefined],
])('the sync status of %j is %s', (fields, status) => {
  expect(workspaceSyncStatus(phoneOf('personal', fields))).toBe(status);
});
