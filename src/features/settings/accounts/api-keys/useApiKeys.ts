/*
 * Keeps the account's API keys in a store made once per mounted hook, and lets a page read, create
 * and revoke them. A change edits the shown list from its answer and then reads the list again.
 * Reads and changes share the counters `issued` and `applied`, which decide whether an answer may
 * still be shown.
 */
import { useEffect, useState } from 'react';
import { plainError } from '@/domain';
import type { ApiKeyMetadata } from '@/domain';
import { onBackOnline } from '@/platform/backOnline';
import { nowAndOnForeground } from '@/platform/foreground';
import { serviceNow } from '@/platform/serviceClock';
import { createStore, patchStore, useStore } from '@/state';
import { usePageError } from '@/workspace';
import type { ApiKeyRequest } from './apiKeyChoices';
import { createApiKey, loadApiKeys, revokeApiKey } from './apiKeyRequests';

const unavailable = "API keys aren't available right now.";
const tryLater = `${unavailable} Try again later.`;
const CLOCK_MS = 60_000;

type ListState = {
  keys: readonly ApiKeyMetadata[];
  /** What expiries are judged by. */
  now: number;
  loaded: boolean;
  busy: boolean;
  /**
   * Wrapped in an object, so that even an undefined cause counts as a failure.
   */
  loadFailure?: { cause: unknown };
};

export type ApiKeys = ReturnType<typeof useApiKeys>;

/** The account's keys, for one page or sheet. It never holds a whole key. */
export function useApiKeys() {
  const [changeError, setChangeError] = usePageError();
  // The initializer runs once, so the store and the actions keep their identity and the effects
  // below aren't set up again at each render.
  const [{ store, ...actions }] = useState(() => createApiKeyList(setChangeError));
  const { reload } = actions;
  useEffect(() => nowAndOnForeground(() => void reload()), [reload]);
  useEffect(() => onBackOnline(() => void reload()), [reload]);
  useEffect(() => {
    // Moves `now` on each minute without a read, so an expiry can pass while the list stays open.
    const clock = setInterval(() => patchStore(store, { now: serviceNow() }), CLOCK_MS);
    return () => clearInterval(clock);
  }, [store]);
  const { loadFailure, ...list } = useStore(store);
  return {
    ...list,
    ...actions,
    changeError,
    loadError: loadFailure && plainError(loadFailure.cause, unavailable),
    error: changeError ?? (loadFailure && plainError(loadFailure.cause, tryLater)),
  };
}

/** When it fails, the answer alone may be lost: the list tells whether the key still works. */
async function revokeUntilKnown(keyId: string): Promise<true> {
  try {
    await revokeApiKey(keyId);
  } catch (failure) {
    // A key still listed means the revocation failed, and the first failure is thrown. If this
    // read fails too, its own error reaches the caller instead.
    if ((await loadApiKeys()).some((key) => key.keyId === keyId)) throw failure;
  }
  return true;
}

function createApiKeyList(setChangeError: (error?: string, whatFailed?: string) => void) {
  const store = createStore<ListState>({ keys: [], now: serviceNow(), loaded: false, busy: false });
  // Reads and changes are numbered, so that nothing older replaces what is shown.
  let issued = 0;
  let applied = 0;

  async function read(reportsFailure: boolean): Promise<void> {
    const number = (issued += 1);
    try {
      const keys = await loadApiKeys();
      // With reads 1 and 2 under way and 2 answering first, `applied` is 2; when 1 arrives, 1 < 2
      // and it is dropped.
      if (number < applied) return;
      applied = number;
      patchStore(store, { keys, now: serviceNow(), loaded: true, loadFailure: undefined });
    } catch (cause) {
      // The read after a change stays silent, because the change itself succeeded.
      if (!reportsFailure || number <= applied) return;
      patchStore(store, { loaded: true, loadFailure: { cause } });
    }
  }

  async function change<Answer>(
    send: () => Promise<Answer>,
    edit: (keys: ListState['keys'], answer: Answer) => ListState['keys'],
  ): Promise<Answer | undefined> {
    patchStore(store, { busy: true });
    setChangeError(undefined);
    try {
      const answer = await send();
      // Takes a number of its own, which makes reads sent before this answer older than the edit:
      // with read 3 under way the change becomes 4, and 3 is dropped.
      applied = issued += 1;
      patchStore(store, ({ keys }) => ({ keys: edit(keys, answer) }));
      // Awaited, so `busy` lasts until the list has been read again.
      await read(false);
      return answer;
    } catch (error) {
      setChangeError(plainError(error, tryLater), "Your API keys couldn't be changed.");
      return undefined;
    } finally {
      patchStore(store, { busy: false });
    }
  }

  const without = (keys: ListState['keys'], id: string) => keys.filter(({ keyId }) => keyId !== id);

  return {
    store,
    reload: () => read(true),
    create: (body: ApiKeyRequest) =>
      change(
        () => createApiKey(body),
        (keys, { key: _whole, ...listed }) => [listed, ...without(keys, listed.keyId)],
      ),
    revoke: (keyId: string) =>
      change(
        () => revokeUntilKnown(keyId),
        (keys) => without(keys, keyId),
      ),
  };
}
