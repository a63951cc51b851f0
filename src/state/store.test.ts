/*
 * Exercises the store alone, then through `useStore` in a rendered hook, and ends with a table for
 * `shallowEqual`. The hook tests count drawings and selector runs, because needless work would not
 * show in the values themselves.
 */
import { act, renderHook } from './renderHook.fixture';
import { shallowEqual } from './shallowEqual';
import { createStore } from './store';
import { useStore } from './useStore';

// React reads this global to learn that updates are expected inside `act`; without it, it logs
// warnings.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

test('listeners hear of each other value, in the order they came', () => {
  const store = createStore(1);
  const heard: string[] = [];
  const leave = store.subscribe(() => heard.push(`first ${store.get()}`));
  store.subscribe(() => heard.push(`second ${store.get()}`));
  store.set(1);
  store.set((value) => value);
  store.set((value) => value + 1);
  leave();
  store.set(3);
  expect(heard).toEqual(['first 2', 'second 2', 'second 3']);
});

test('a view is drawn again only for its slice, and keeps an equal one', async () => {
  const store = createStore({ name: 'Ana', muted: false, seconds: 0 });
  const hook = renderHook(() =>
    useStore(store, ({ name, muted }) => ({ name, muted }), shallowEqual),
  );
  const first = hook.current;
  await act(async () => store.set((call) => ({ ...call, seconds: 1 })));
  // The selector built a new object, but `shallowEqual` matched it to the old slice, which was
  // handed back, so React saw no change.
  expect(hook.drawings).toBe(1);
  hook.rerender(undefined);
  // The redraw brings a new inline selector and so a new selection. The first slice survives
  // because `useStore` keeps it in state, outside that selection.
  expect(hook.current).toBe(first);
  await act(async () => store.set((call) => ({ ...call, muted: true })));
  expect(hook.current).toEqual({ name: 'Ana', muted: true });
});

test('a selector runs once for a value, and another selector at once', () => {
  const store = createStore({ a: 1, b: 2 });
  const ofA = jest.fn(({ a }: { a: number; b: number }) => a);
  type Selector = (value: { a: number; b: number }) => number;
  const hook = renderHook<number, Selector>((selector) => useStore(store, selector), {
    props: ofA,
  });
  hook.rerender(ofA);
  expect(ofA).toHaveBeenCalledTimes(1);
  hook.rerender(({ b }) => b);
  expect(hook.current).toBe(2);
});

test.each([
  [null, null, true],
  [null, {}, false],
  [[1, 2], [1, 2], true],
  [[1], [1, 2], false],
  [{ a: NaN }, { a: NaN }, true],
  [{ a: {} }, { a: {} }, false],
  [{ a: undefined }, { b: 1 }, false],
])('shallowEqual(%j, %j) is %s', (a, b, equal) => {
  expect(shallowEqual(a, b)).toBe(equal);
});
