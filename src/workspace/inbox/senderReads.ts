import { readSenderReads, saveSenderReads } from '@/data';
import type { ConversationRead } from '@/domain';
import { createStore } from '@/state';
import { mergeRestoredReads, readsByKey } from '../settings/restoredReads';

/**
 * How far the owner has read short codes and named senders, by conversation. Only this device knows,
 * for the service takes no marker for them. With an empty namespace nothing is stored.
 */
export function createSenderReads(namespace: string) {
  const store = createStore<ReadonlyMap<string, ConversationRead>>(new Map());
  const add = (reads: readonly ConversationRead[]) =>
    store.set((known) =>
      reads.length > 0 ? readsByKey(mergeRestoredReads([...known.values()], reads)) : known,
    );
  let loading: Promise<void> | undefined;

  async function load(): Promise<void> {
    loading ??= namespace ? readSenderReads(namespace).then(add) : Promise.resolve();
    try {
      await loading;
    } catch (failure) {
      loading = undefined;
      throw failure;
    }
  }

  return {
    store,
    load,
    /** Shows at once. It is stored only together with the stored ones, never in their place. */
    async mark(read: ConversationRead): Promise<void> {
      add([read]);
      await load();
      if (namespace) await saveSenderReads(namespace, [...store.get().values()]);
    },
  };
}
