export type ForegroundReads = {
  /** May give the milliseconds to wait before the next read. */
  read(): Promise<number | undefined>;
  interval: number;
  isActive(): boolean;
  /** Tells of each return to the foreground, which then reads at once. */
  subscribe?(onActive: () => void): () => void;
  /** The milliseconds for which the service has asked to be left alone. */
  busyFor?(): number;
  /** The first read doesn't wait for the interval, nor for the foreground. */
  readNow?: boolean;
};

/** Polls while the app is in the foreground, one read at a time. Gives its stop. */
export function startForegroundReads(options: ForegroundReads): () => void {
  const { interval, busyFor = () => 0 } = options;
  let running = true;
  let reading = false;
  let waitingLong = false;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function wait(ms: number): void {
    timer = setTimeout(() => tick(options.isActive()), ms);
  }

  async function read(): Promise<void> {
    clearTimeout(timer);
    reading = true;
    const hint = (await options.read().catch(() => undefined)) ?? 0;
    reading = false;
    if (!running) return;
    waitingLong = hint > interval;
    wait(Math.max(interval, hint));
  }

  function tick(isWanted: boolean): void {
    waitingLong = false;
    const busy = busyFor();
    if (busy > 0) wait(busy);
    else if (isWanted) void read();
    else wait(interval);
  }

  if (options.readNow) queueMicrotask(() => running && !reading && tick(true));
  else wait(interval);
  const unsubscribe = options.subscribe?.(() => {
    if (!reading && !waitingLong && busyFor() === 0) void read();
  });

  return () => {
    running = false;
    clearTimeout(timer);
    unsubscribe?.();
  };
}
