/*
 * Runs draft writes in the background, in turn for each key. Each one sits in a set shared by the
 * whole module until it has settled, so that a caller can wait for them all, whichever queue they
 * belong to.
 */
import type { DraftStorage } from '@/data';
import { createTurns } from '@/domain';

const pending = new Set<Promise<void>>();

export function hasPendingConversationDraftWrites(): boolean {
  return pending.size > 0;
}

export async function waitForConversationDraftWrites(): Promise<void> {
  // Writes can be added while the others are awaited, so the set is looked at again until it is
  // empty.
  while (pending.size > 0) await Promise.all(pending);
}

/** Stores drafts, those of one conversation in the order in which they were written. */
export function createDraftWrites(
  storage: Pick<DraftStorage, 'write' | 'writeSent' | 'remove'>,
  onWritten: () => void,
) {
  const queues = new Map<string, ReturnType<typeof createTurns>>();
  /** The conversations whose last write failed. */
  const failed = new Set<string>();

  return {
    hasFailed: () => failed.size > 0,

    write(namespace: string, key: string, step: (to: typeof storage) => Promise<void>): void {
      const inTurn = queues.get(key) ?? createTurns();
      queues.set(key, inTurn);
      // A failed step ends as an entry in `failed` instead of a rejection, so one failure doesn't
      // cut short the wait for the others. The next write of that key that succeeds clears it.
      const write = inTurn(() => step(storage))
        .then(
          () => failed.delete(key),
          () => failed.add(key),
        )
        .then(() => {
          pending.delete(write);
          onWritten();
        });
      pending.add(write);
    },
  };
}
