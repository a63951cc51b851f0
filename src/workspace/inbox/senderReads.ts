import { firstSenderReadsLoad, readSenderReads, saveSenderReads } from '@/data';
import { isE164Number, type ConversationRead } from '@/domain';
import { serviceNow } from '@/platform/serviceClock';
import type { ProjectedConversation } from '@/presentation';
import { createStore } from '@/state';
import { mergeRestoredReads, readsByKey } from '../settings/restoredReads';

/** As far as a conversation is read that was there before this device: on another, or long ago. */
export function readBefore(
  firstLoad: number | undefined,
  { lineId, number }: Pick<ProjectedConversation, 'lineId' | 'number'>,
): ConversationRead | undefined {
  // For a number that can be called, the service knows.
  if (firstLoad === undefined || isE164Number(number)) return undefined;
  return { lineId, peer: number, through: firstLoad, idsAtThrough: [] };
}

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
  // Until it is known what is read, nothing counts as unread: it would only flash at each start.
  const firstLoad = createStore<number | undefined>(namespace ? Infinity : undefined);
  let loading: Promise<void> | undefined;

  async function read(): Promise<void> {
    const now = serviceNow();
    const stored = await readSenderReads(namespace);
    add(stored);
    firstLoad.set(await firstSenderReadsLoad(namespace, stored, now));
  }

  async function load(): Promise<void> {
    loading ??= namespace ? read() : Promise.resolve();
    try {
      await loading;
    } catch (failure) {
      loading = undefined;
      firstLoad.set(undefined);
      throw failure;
    }
  }

  return {
    store,
    firstLoad,
    load,
    /** Shows at once. It is stored only together with the stored ones, never in their place. */
    async mark(read: ConversationRead): Promise<void> {
      add([read]);
      await load();
      if (namespace) await saveSenderReads(namespace, [...store.get().values()]);
    },
  };
}
