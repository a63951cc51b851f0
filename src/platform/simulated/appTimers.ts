import { abortedAfter } from '../engine';
import type { System } from './system';

type Task = (...given: never[]) => unknown;

const phonesOwn = new WeakSet<Task>();

/** A task of the phone itself, which runs on time while the app is away too. */
export function byThePhone<Own extends Task>(task: Own): Own {
  phonesOwn.add(task);
  return task;
}

/**
 * Android runs none of an app's timers while the app is away, and those that are overdue when it is
 * back. All else goes on: answers, promises, and the events of native modules.
 */
export function holdTimersWhileAway({ appState }: Pick<System, 'appState'>): void {
  const page = window;
  const { setTimeout: later } = page;
  const overdue = new Map<string, () => void>();
  const isAway = () => appState.get() === 'background';

  function hold(
    start: 'setTimeout' | 'setInterval' | 'requestAnimationFrame',
    end: 'clearTimeout' | 'clearInterval' | 'cancelAnimationFrame',
  ) {
    const [begin, cancel] = [page[start] as (task: Task, ms?: number) => number, page[end]];
    // A frame may have the number of a timer.
    const keyOf = (id?: number) => `${start === 'requestAnimationFrame' ? 'frame' : 'timer'} ${id}`;
    const startHeld = (task: Task, ms?: number, ...given: never[]) => {
      const id = begin((...told: never[]) => {
        const run = () => task(...given, ...told);
        if (isAway() && !phonesOwn.has(task)) overdue.set(keyOf(id), run);
        else run();
      }, ms);
      return id;
    };
    const endHeld = (id?: number) => {
      cancel(id!);
      overdue.delete(keyOf(id));
    };
    Object.assign(page, { [start]: startHeld, [end]: endHeld });
  }
  hold('setTimeout', 'clearTimeout');
  hold('setInterval', 'clearInterval');
  hold('requestAnimationFrame', 'cancelAnimationFrame');
  // The browser's own would go by its own clock.
  AbortSignal.timeout = abortedAfter;

  function catchUp(key: string) {
    const run = overdue.get(key);
    if (!run || isAway()) return;
    overdue.delete(key);
    run();
  }
  appState.subscribe(() => {
    for (const key of overdue.keys()) later(catchUp, 0, key);
  });
}
