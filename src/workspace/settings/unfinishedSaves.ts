import { onAppStateChange } from '@/platform/foreground';
import { pause } from '@/platform/pause';

/** For how long a move to another account waits for saves. */
const PATIENCE_MS = 2000;

const running = new Set<Promise<unknown>>();
const openFields = new Set<() => void>();

export function trackSave<Result>(save: Promise<Result>): Promise<Result> {
  const forget = () => running.delete(save);
  running.add(save);
  save.then(forget, forget);
  return save;
}

/**
 * `commit` saves what the field holds. It is also called when the app is left: that takes the focus
 * from no field, and the system may close the app before the owner is back. The function that comes
 * back forgets the field.
 */
export function trackField(commit: () => void): () => void {
  openFields.add(commit);
  const stop = onAppStateChange((state) => state === 'background' && commit());
  return () => {
    openFields.delete(commit);
    stop();
  };
}

/**
 * Saves what is still typed in any field, and settles once no save is left. A page that is being
 * left stays mounted until it has slid away, so its fields haven't committed by themselves yet.
 */
export async function finishSettingSaves(): Promise<void> {
  for (const commit of openFields) commit();
  while (running.size > 0) await Promise.allSettled(running);
}

/**
 * To be awaited before the app moves to another account, which would skip the saves of this one. It
 * doesn't wait long: somebody is looking for their call. Whether the move still counts is to be
 * asked afterwards.
 */
export async function finishSavesBeforeMove(): Promise<void> {
  const saved = finishSettingSaves();
  if (running.size > 0) await Promise.race([saved, pause(PATIENCE_MS)]);
}
