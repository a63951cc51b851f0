/*
 * Drives the hooks that decide how long a sheet stays mounted and what it draws while it hides,
 * without drawing one. A hand-made handle logs each movement and leaves its promise open, so a
 * test chooses when the movement ends.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useRetained } from './useRetained';
import { useSheetExit, type SheetHandle } from './useSheetExit';

function openSheet() {
  const ends: (() => void)[] = [];
  const moves: string[] = [];
  const move = (name: string) => () => {
    moves.push(name);
    return new Promise<void>((resolve) => ends.push(resolve));
  };
  const sheet: { current: SheetHandle } = {
    current: { hide: move('hide'), expand: move('expand') },
  };
  const { result, rerender } = renderHook(
    ({ shown }: { shown: boolean }) => useSheetExit(shown, sheet),
    { initialProps: { shown: true } },
  );
  // Promises are numbered in the order the movements began. The async `act` lets the hook's `then`
  // run before the next assertion.
  const end = (index: number) => act(async () => ends[index]?.());
  return {
    moves,
    end,
    mounted: () => result.current,
    show: (shown: boolean) => rerender({ shown }),
  };
}

test('a sheet stays on screen until it has hidden itself', async () => {
  const { end, mounted, show } = openSheet();
  show(false);
  expect(mounted()).toBe(true);
  await end(0);
  expect(mounted()).toBe(false);
  show(true);
  expect(mounted()).toBe(true);
});

test('a sheet that opens again while it hides never leaves the screen', async () => {
  const { end, mounted, moves, show } = openSheet();
  show(false);
  show(true);
  expect(moves).toEqual(['hide', 'expand']);
  // Ends the hiding that was called off: the effect's cleanup has marked it as outdated, so it may
  // not unmount the sheet.
  await end(0);
  expect(mounted()).toBe(true);
});

test('a sheet that hides keeps the rows it opened with', () => {
  const useRows = ({ title, rows }: { title?: string; rows: string }) =>
    useRetained(Boolean(title), { title, rows }).rows;
  const { result, rerender } = renderHook(useRows, {
    initialProps: { title: undefined as string | undefined, rows: 'none' },
  });
  rerender({ title: 'Ann', rows: 'Block' });
  expect(result.current).toBe('Block');
  rerender({ title: 'Ann', rows: 'Unblock' });
  expect(result.current).toBe('Unblock');
  rerender({ title: undefined, rows: 'none' });
  // "Unblock" came under an unchanged title, so it was drawn but not kept. The next opening starts
  // with "Unblock" and keeps that.
  expect(result.current).toBe('Block');
  rerender({ title: 'Ann', rows: 'Unblock' });
  rerender({ title: undefined, rows: 'none' });
  expect(result.current).toBe('Unblock');
});
