import type { ConversationDraft, DraftStorage } from '@/data';
import { createTurns } from '@/domain';
import { headKey, type SentWords } from './sentWords';

const pending = new Set<Promise<void>>();

export function hasPendingConversationDraftWrites(): boolean {
  return pending.size > 0;
}

export async function waitForConversationDraftWrites(): Promise<void> {
  while (pending.size > 0) await Promise.all(pending);
}

/** Stores drafts, those of one conversation in the order in which they were written. */
export function createDraftWrites(
  storage: Pick<DraftStorage, 'write' | 'remove'>,
  onWritten: () => void,
) {
  const queues = new Map<string, ReturnType<typeof createTurns>>();
  /** The conversations whose last write failed. */
  const failed = new Set<string>();
  const heads = new Map<string, SentWords>();

  return {
    hasFailed: () => failed.size > 0,
    /** Of a head that is stored already. */
    noteHead: (key: string, head: SentWords) => void heads.set(key, head),

    write(namespace: string, draft: ConversationDraft, head: SentWords | undefined): void {
      const key = draft.conversationKey;
      const inTurn = queues.get(key) ?? createTurns();
      queues.set(key, inTurn);
      const before = heads.get(key);
      if (head) heads.set(key, head);
      else heads.delete(key);

      const write = inTurn(async () => {
        if (head && head.id !== before?.id) {
          const { text, writtenAt: updatedAt } = head;
          await storage.write(namespace, { conversationKey: headKey(key), text, updatedAt });
        }
        if (draft.text) await storage.write(namespace, draft);
        else await storage.remove(namespace, key);
        if (before && !head) await storage.remove(namespace, headKey(key));
      })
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
