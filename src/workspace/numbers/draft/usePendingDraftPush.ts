/*
 * Sends number choices that are still pending on the device to the service after a short delay. An
 * effect starts the timer once account, connection and network data are ready, and the returned
 * function makes it run again. The push uses the holder's coordinator and abort signal, and its
 * result reaches the screen only while that holder is still the current one.
 */
import { useEffect, useEffectEvent, useReducer } from 'react';
import { z } from 'zod';
import { requestSchema } from '@/api';
import { syncNumberDiscoveryWithRetry } from '@/data';
import { NumberDiscoveryDraft } from '@/domain';
import type { NumberContext } from '../numberContext';
import { ownsLocalDraft, withReason, type LocalDraftHolder } from './localNumberDiscovery';
import { showDraft } from './saveNumberDiscoveryDraft';

/** Choices made in quick succession travel as one. */
const PUSH_DELAY_MS = 300;

const DraftAnswer = z.object({ draft: NumberDiscoveryDraft });

/**
 * Brings the choices that are only on the device to the service, as soon as it is in reach.
 * The function that comes back says that there are new ones.
 */
export function usePendingDraftPush(context: NumberContext): () => void {
  const { session, workspace, numbers } = context;
  const { local, pendingSync } = numbers;
  const accountId = session.account.id;
  // The count itself means nothing; a new value makes the effect clear a waiting timer and start
  // another. Requests at 0 and 200 ms lead to one push at about 500 ms.
  const [requests, requestDraftSync] = useReducer((count: number) => count + 1, 0);
  const isDue =
    pendingSync &&
    session.accountHydrated &&
    session.serverAuthorized &&
    workspace.reachable === true &&
    workspace.dataProvenance === 'network' &&
    workspace.workspaceIdentity !== '';
  // An effect event sees the context of the latest render without making it a dependency, which
  // would restart the timer.
  const push = useEffectEvent((holder: LocalDraftHolder) => pushPendingDraft(context, holder));

  useEffect(() => {
    const holder = local.current();
    if (!isDue || holder?.accountId !== accountId) return undefined;
    if (!holder.coordinator.snapshot()?.pendingSync) return undefined;
    const timer = setTimeout(() => void push(holder), PUSH_DELAY_MS);
    // Stops only a push that hasn't begun; a running one ends through the holder's signal.
    return () => clearTimeout(timer);
  }, [accountId, isDue, local, requests]);

  return requestDraftSync;
}

async function pushPendingDraft(context: NumberContext, holder: LocalDraftHolder): Promise<void> {
  const { session, workspace, numbers } = context;
  const { coordinator, abortController } = holder;
  const { signal } = abortController;
  const isOwned = () =>
    !signal.aborted && ownsLocalDraft(numbers.local, holder, session.currentAccountId.current);

  function requireOwned() {
    if (!isOwned()) throw Object.assign(new Error('Account changed.'), { name: 'AbortError' });
  }

  async function send(draft: NumberDiscoveryDraft) {
    requireOwned();
    const path = '/v1/numbers/draft';
    // Ownership is tested before and after the request, so an answer that comes after an account
    // change never reaches the coordinator.
    const answer = await requestSchema(path, DraftAnswer, draft, signal, requireOwned);
    requireOwned();
    return answer.draft;
  }

  try {
    await syncNumberDiscoveryWithRetry(coordinator, send, signal);
  } catch (failure) {
    const text = withReason('Number choices saved on this device; sync pending', failure);
    if (isOwned()) workspace.setters.setLocalStorageError(text);
    return;
  }
  if (!isOwned()) return;
  const record = coordinator.snapshot();
  // If the record is still pending after the push, the flag stays set and the shown draft isn't
  // replaced.
  numbers.setPendingSync(record?.pendingSync ?? false);
  if (record && !record.pendingSync) showDraft(context, record.draft);
}
