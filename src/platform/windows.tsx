import { createContext, useContext, useLayoutEffect, useState, useSyncExternalStore } from 'react';

/** A modal's window. The app's own is undefined. */
type Window = object | undefined;

/** Where the caller stands. */
export const CurrentWindow = createContext<Window>(undefined);

/** Each lies over those before it. */
let open: readonly Window[] = [];
const listeners = new Set<() => void>();

function setOpen(windows: readonly Window[]): void {
  open = windows;
  listeners.forEach((listener) => listener());
}

function subscribe(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** For what draws a window: names it, and has it lie over the others until it leaves. */
export function useOpenWindow(leaving = false): Window {
  const [window] = useState<Window>(() => ({}));
  useLayoutEffect(() => {
    if (leaving) return;
    setOpen([...open, window]);
    return () => setOpen(open.filter((other) => other !== window));
  }, [leaving, window]);
  return window;
}

/** Whether another window lies over the caller's. */
export function useCoveredByWindow(): boolean {
  const window = useContext(CurrentWindow);
  return useSyncExternalStore(subscribe, () => open.at(-1) !== window);
}
