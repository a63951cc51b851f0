import { useSyncExternalStore } from 'react';
import { readWindow, subscribeWindow, type WindowMetrics } from '@/platform/display';

export type WindowSizeClass = 'compact' | 'medium' | 'expanded' | 'large';

/** The widest a column of running text or a form is drawn; a compact window has no limit. */
const readableWidths = { compact: undefined, medium: 640, expanded: 720, large: 720 };

const readers = new Set<() => void>();
let stopWatching: (() => void) | undefined;
let metrics = readMetrics();

function windowSizeClass(width: number): WindowSizeClass {
  if (width >= 1200) return 'large';
  if (width >= 840) return 'expanded';
  return width >= 600 ? 'medium' : 'compact';
}

export const useWindowSizeClass = () => useWindow(({ width }) => windowSizeClass(width));

export const useWindowAtLeast = (width: number) => useWindow((window) => window.width >= width);

/**
 * Where one line would cut off a phone number, a row's texts take more. Measured in text of the owner's
 * size: what fits in a wide window may not once it is large.
 */
export const useLargeRows = () => useWindow(({ width, fontScale }) => width / fontScale < 340);

/** How much the owner enlarges text; 1 is the ordinary size. */
export const useFontScale = () => useWindow(({ fontScale }) => fontScale);

export const useReadableWidth = () => readableWidths[useWindowSizeClass()];

/** Draws its reader anew only when the value it takes from the window changes. */
function useWindow<Value extends string | number | boolean>(
  select: (window: WindowMetrics) => Value,
): Value {
  return useSyncExternalStore(subscribe, () => select(metrics));
}

function subscribe(reader: () => void): () => void {
  readers.add(reader);
  if (!stopWatching) {
    metrics = readMetrics();
    stopWatching = subscribeWindow(update);
  }
  return () => {
    readers.delete(reader);
    if (readers.size > 0) return;
    stopWatching?.();
    stopWatching = undefined;
  };
}

function update(): void {
  const next = readMetrics();
  if (next.width === metrics.width && next.fontScale === metrics.fontScale) return;
  metrics = next;
  for (const reader of readers) reader();
}

function readMetrics(): WindowMetrics {
  const { width, fontScale }: Partial<WindowMetrics> = readWindow();
  return { width: width ?? 0, fontScale: fontScale ?? 1 };
}
