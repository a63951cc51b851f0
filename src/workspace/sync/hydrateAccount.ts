/*
 * Replaces the last account's state with a clean one, then fills it from what the device saved.
 * The clearing happens at once; the reading is asynchronous and asks `isLive` after its waits, so
 * that a run which was stopped or overtaken by a newer one changes nothing more. Saved data
 * reaches the state through `applyIncomingWorkspace`, and marking the account as hydrated is the
 * last step.
 */
import {
  accountWorkspaceIdentity,
  createSyncedWorkspace,
  openSavedWorkspace,
  readCellSettings,
  readNumberDiscoveryCache,
  sentPurchases,
  workspaceCacheStore,
  type SavedWorkspace,
} from '@/data';
import { failureMessage, type NumberDiscoveryDraft } from '@/domain';
import { observeOperation } from '@/telemetry';
import { applyIncomingWorkspace } from './applyIncomingWorkspace';
import { savedWorkspaceRules } from './saved-copy/savedWorkspaceRules';
import type { SyncContext } from './syncContext';
import { emptyWorkspace, initialWorkspaceState } from './workspaceState';

const UNAVAILABLE = 'Saved phone data is unavailable.';

/**
 * Shows what the device saved for the account. However that goes, the account counts as hydrated
 * afterwards, so that the sync can start. The function that comes back stops the run.
 */
export function hydrateAccount(context: SyncContext): () => void {
  const { accountId, refs, session, setters, numbers } = context;
  const generation = refs.generation.begin();
  let stopped = false;
  // Two things end a run: its own stop function, and a later `begin` on the same refs.
  const isLive = () => !stopped && refs.generation.isCurrent(generation);

  async function hydrate() {
    try {
      const identity = await observeOperation('workspace_identity', () =>
        accountWorkspaceIdentity({ accountId }),
      );
      if (isLive()) await openWorkspace(context, identity, isLive);
    } catch (error) {
      if (!isLive()) return;
      session.setError(failureMessage(error, UNAVAILABLE));
      setters.change({ hydrationState: 'empty' });
    }
    // Asked again, since the run may have been left while `openWorkspace` was waiting.
    if (!isLive()) return;
    setters.change({ loading: false });
    session.setHydratedAccountId(accountId);
  }

  startAfresh(context);
  void hydrate();
  return () => {
    stopped = true;
    numbers.local.abortFor(accountId);
  };
}

function startAfresh({ refs, feed, session, setters, tracker, numbers, screening }: SyncContext) {
  refs.records = createSyncedWorkspace();
  refs.cacheWriter = null;
  feed.accept(null);
  numbers.local.close();
  numbers.setPendingSync(false);
  session.pending.reset();
  session.notices.reset();
  session.resetAccount();
  tracker.cancelWorkspaceReconcile();
  tracker.resetAccount();
  screening.resetAccount();
  setters.change(initialWorkspaceState);
}

async function openWorkspace(context: SyncContext, identity: string, isLive: () => boolean) {
  const { accountId, refs, setters, numbers } = context;
  // A failed read becomes null and a message, so that one unreadable part does not keep the others
  // from being shown.
  const readOrNone = <Value>(operation: string, read: () => Promise<Value>, fallback: string) =>
    observeOperation(operation, read).catch((error: unknown) => {
      if (isLive()) setters.setLocalStorageError(failureMessage(error, fallback));
      return null;
    });

  const store = openSavedWorkspace(identity, savedWorkspaceRules(accountId));
  const saved = await readOrNone('workspace_cache_read', () => store.read(Date.now()), UNAVAILABLE);
  const [choices, purchases] = await Promise.all([
    readOrNone(
      'workspace_number_draft_read',
      () => readNumberDiscoveryCache(workspaceCacheStore, identity),
      'Saved number choices are unavailable.',
    ),
    readOrNone('workspace_purchases_read', () => sentPurchases.read(identity), UNAVAILABLE),
    // The contacts' numbers are read in its country.
    readCellSettings(identity).catch(() => undefined),
  ]);
  // The last check. Nothing below waits, so a run that passes here applies all of its results in
  // one go, and one that was left applies none.
  if (!isLive()) return;

  for (const sent of purchases ?? []) numbers.purchases.remember(sent.accountId, sent);
  // The choices and the records must be in place before `showSaved`: applying the workspace
  // reconciles it with the open choices, and `restore` hydrates the new records.
  numbers.local.open(accountId, identity, choices);
  numbers.setPendingSync(choices?.pendingSync ?? false);
  refs.cacheWriter = store;
  refs.records = createSyncedWorkspace(store.records);
  setters.change({ workspaceIdentity: identity });
  if (saved || choices) showSaved(context, saved, choices?.draft);
  setters.change({ hydrationState: saved || choices ? 'cached' : 'empty' });
}

function showSaved(
  context: SyncContext,
  saved: SavedWorkspace | null,
  numberDiscoveryDraft: NumberDiscoveryDraft | undefined,
) {
  // With choices but no saved workspace, an empty one is made to carry the draft. It names its
  // owner, because a workspace is checked against the account when it is applied.
  const workspace = saved
    ? restore(context, saved)
    : { ...emptyWorkspace, ownerAccountId: context.accountId };
  applyIncomingWorkspace(
    context,
    numberDiscoveryDraft ? { ...workspace, numberDiscoveryDraft } : workspace,
    'cache',
  );
}

function restore({ refs, setters }: SyncContext, saved: SavedWorkspace) {
  const { selectedLineId, deviceContacts, sourceContacts } = saved;
  // The line has to be set first: applying the workspace looks for the line selected at that
  // moment, and would otherwise start from the initial one.
  setters.change({ selectedLineId, deviceContacts, sourceContacts });
  return refs.records.hydrate(saved.workspace, saved.syncCursor, saved.syncState);
}
