/*
 * Holds the current record of number choices in memory, writes each version to the store and sends
 * waiting ones to the service. A save or an adopted draft becomes a new record object, and a sync
 * compares those objects to see whether its answer is still about the current version. Only one
 * sync runs at a time.
 */
import type { NumberDiscoveryDraft } from '@/domain';
import { deepEqual } from '@/state';
import type { KeyValueStore } from '../storage/workspaceCacheStore';
import { type NumberDiscoveryCacheRecord, openNumberDiscoveryCache } from './numberDiscoveryCache';

/** Gives the draft as the service has kept it. */
export type SendNumberDraft = (draft: NumberDiscoveryDraft) => Promise<NumberDiscoveryDraft>;

export type NumberDiscoveryCoordinator = {
  snapshot(): NumberDiscoveryCacheRecord | null;
  /** Takes the service's draft, unless a change of this device is waiting. */
  adoptServer(draft: NumberDiscoveryDraft): Promise<void>;
  save(draft: NumberDiscoveryDraft): Promise<NumberDiscoveryCacheRecord>;
  /** Sends until nothing is waiting. Joins a sync that is running. */
  sync(send: SendNumberDraft, signal?: AbortSignal): Promise<NumberDiscoveryCacheRecord | null>;
};

/** Keeps an account's number choices on the device first, and never lets an older answer undo them. */
export function createNumberDiscoveryCoordinator(
  store: KeyValueStore,
  identity: string,
  initial: NumberDiscoveryCacheRecord | null,
): NumberDiscoveryCoordinator {
  const write = openNumberDiscoveryCache(store, identity);
  let current = initial;
  // Counted apart from the record, so a version that couldn't be stored uses up its number and the
  // next one doesn't repeat it.
  let revision = initial?.revision ?? 0;
  let syncing: Promise<NumberDiscoveryCacheRecord | null> | undefined;

  async function replace(draft: NumberDiscoveryDraft, pendingSync: boolean) {
    const previous = current;
    const record = { draft, revision: (revision += 1), pendingSync };
    // Set before the write, so that a snapshot shows the change at once and a running sync notices
    // it.
    current = record;
    try {
      await write(record);
      return record;
    } catch (error) {
      // A newer change may have replaced this one during the write, and that must stay.
      if (current === record) current = previous;
      throw error;
    }
  }

  async function sendWaiting(send: SendNumberDraft, signal?: AbortSignal) {
    while (current?.pendingSync) {
      const sent = current;
      requireSameAccount(signal);
      const draft = await send(sent.draft);
      // The account may have ended while the request was out; its answer must not be stored then.
      requireSameAccount(signal);
      // A save during the request put another record here. The answer is about the older one, so
      // the loop goes round and sends the newer.
      if (current !== sent) continue;
      const accepted = { draft, revision: sent.revision, pendingSync: false };
      // The revision stays, as it is the same version, now accepted. If this write fails, the
      // record in memory is still pending and a later sync sends it again.
      await write(accepted);
      if (current === sent) current = accepted;
    }
    return current;
  }

  return {
    snapshot: () => current,
    async adoptServer(draft) {
      if (!current?.pendingSync && !deepEqual(current?.draft, draft)) await replace(draft, false);
    },
    save: (draft) => replace(draft, true),
    sync(send, signal) {
      // With nothing waiting and no sync running, the service isn't asked.
      if (!syncing && !current?.pendingSync) return Promise.resolve(current);
      // A caller who joins gets the running sync's result; the send and signal it passed aren't
      // used.
      return (syncing ??= sendWaiting(send, signal).finally(() => (syncing = undefined)));
    },
  };
}

function requireSameAccount(signal: AbortSignal | undefined): void {
  if (!signal?.aborted) return;
  const error = new Error('Number choices belong to a previous account.');
  throw Object.assign(error, { name: 'AbortError' });
}
