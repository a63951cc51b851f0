export const READER_PAUSE_MS = 300;
/** The end of a touch can get lost, and must not stop the list from following for good. */
export const FINGER_HOLD_MS = 10_000;

/** Whether the reader has a hand on the list, which must then not move by itself. */
export function createReaderActivity() {
  let fingerAt = -Infinity;
  let activeAt = -Infinity;
  const reader = {
    /** A drag, or the fling after it, is going on. */
    dragging: false,
    scrolled: () => void (activeAt = Date.now()),
    touch: () => void (fingerAt = Date.now()),
    letGo() {
      fingerAt = -Infinity;
      activeAt = Date.now();
    },
    isIdle: (): boolean =>
      !reader.dragging &&
      Date.now() - fingerAt >= FINGER_HOLD_MS &&
      Date.now() - activeAt >= READER_PAUSE_MS,
  };
  return reader;
}
