/*
 * Holds what is known of one shared account in a store that only the current start may change.
 * `start` makes a lease and queues a first read; a later read, line choice or change hands that
 * lease back, and does nothing once a stop or another start has ended it. An answer passes through
 * `load` and then `accept` or `fail`, whose changes reach the store in one patch. The line
 * preference is handed in from outside, so a choice can outlive the source.
 */
import { availableLineId, type WorkspaceReadOutcome, workspaceAccessDenied } from '@/data';
import { failureMessage, type WorkspaceSnapshot } from '@/domain';
import { createStore, patchStore, shareStructure, type Update } from '@/state';
import { keepUnshownOrders } from './unshownOrders';

/** The right to read and act under one start of a source. Compared by identity. */
export type SourceLease = { signal: AbortSignal; isCurrent(): boolean };

export type SharedSourceState = {
  lease: SourceLease | undefined;
  /** The last answer that was accepted. */
  workspace: WorkspaceSnapshot | null;
  selectedLine: string;
  loading: boolean;
  error: string | null;
  accessDenied: boolean;
};

/** A "shown" read says that it is loading. */
export type ReadMode = 'shown' | 'quiet';

export type SharedReadOutcome =
  | WorkspaceReadOutcome
  | { _tag: 'Unavailable' }
  | { _tag: 'Mismatched' };

export type SharedLinePreference = { read(): string; write(lineId: string): void };

type Options = {
  groupId: string | undefined;
  membershipId: string | undefined;
  linePreference: SharedLinePreference;
  loadSnapshot(signal: AbortSignal): Promise<WorkspaceSnapshot>;
  /** Gives nothing when it failed. */
  refreshOverview(): Promise<unknown>;
};

export type WorkspaceChange = (workspace: WorkspaceSnapshot) => WorkspaceSnapshot;

/**
 * `newest` is an empty object made for each read and compared by identity. `reads` counts the
 * reads still under way, superseded ones too.
 */
type Activation = { lease: SourceLease; stop(): void; newest?: object; reads: number };

type Settled = { outcome: SharedReadOutcome; changes: Partial<SharedSourceState> };

const noData = { workspace: null, selectedLine: '' };

const stopped: SharedSourceState = {
  ...noData,
  lease: undefined,
  loading: false,
  error: null,
  accessDenied: false,
};

export function createSharedLinePreference(): SharedLinePreference {
  let chosen = '';
  return { read: () => chosen, write: (lineId) => void (chosen = lineId) };
}

/** The workspace of one shared account for one membership, in memory only. */
export function createSharedWorkspaceSource(options: Options) {
  const { groupId, membershipId, linePreference } = options;
  const store = createStore(stopped);
  let current: Activation | undefined;

  const activationOf = (lease: SourceLease) => (current?.lease === lease ? current : undefined);

  function start(): () => void {
    current?.stop();
    const controller = new AbortController();
    const lease: SourceLease = {
      signal: controller.signal,
      isCurrent: () => current?.lease === lease,
    };
    function stop() {
      // A stop that comes late, after another start, must leave the new start's state alone. Its
      // own signal is aborted either way.
      if (lease.isCurrent()) {
        current = undefined;
        store.set(stopped);
      }
      controller.abort();
    }
    current = { lease, stop, reads: 0 };
    store.set({ ...stopped, lease });
    // Put off to a microtask, so a start that is stopped at once finds its lease gone and loads
    // nothing.
    queueMicrotask(() => void readFor(lease));
    return stop;
  }

  async function readFor(lease: SourceLease, mode: ReadMode = 'shown'): Promise<SharedReadOutcome> {
    const activation = activationOf(lease);
    if (!activation) return { _tag: 'Disposed' };
    if (!groupId || !membershipId) return { _tag: 'Unavailable' };
    // Of two reads under way the one begun last counts, whichever answers first. The earlier one
    // changes nothing when it returns and leaves `loading` to the later.
    const token = (activation.newest = {});
    activation.reads += 1;
    if (mode === 'shown') patchStore(store, { loading: true });

    // `allSettled` does not reject, so the count goes down after a failure as well. Otherwise
    // `isReadingFor` would stay true and hold back the polling.
    const [answer] = await Promise.allSettled([load(lease.signal)]);
    activation.reads -= 1;
    if (!lease.isCurrent()) return { _tag: 'Disposed' };
    if (activation.newest !== token) return { _tag: 'Superseded' };
    const { outcome, changes } =
      answer.status === 'fulfilled' ? accept(answer.value) : fail(answer.reason);
    patchStore(store, { ...changes, loading: false });
    return outcome;
  }

  async function load(signal: AbortSignal): Promise<WorkspaceSnapshot> {
    const answer = await options.loadSnapshot(signal);
    // The held workspace is looked up after the answer has come, so changes made in the meantime
    // count. The wait for the overview is still part of the read.
    return keepUnshownOrders(answer, store.get().workspace, options.refreshOverview);
  }

  // Both ids must match, else the data already held goes too. An accepted answer can still carry a
  // `serviceIssue`, which then shows as the error.
  function accept(answer: WorkspaceSnapshot): Settled {
    if (answer.workspaceId !== groupId || answer.membershipId !== membershipId) {
      const error = 'This account response no longer matches the selected membership.';
      return { outcome: { _tag: 'Mismatched' }, changes: { ...noData, error, accessDenied: true } };
    }
    const selectedLine = availableLineId(answer, linePreference.read());
    linePreference.write(selectedLine);
    const workspace = shareStructure(store.get().workspace, answer);
    return {
      outcome: { _tag: 'Accepted' },
      changes: { workspace, selectedLine, error: answer.serviceIssue ?? null, accessDenied: false },
    };
  }

  /** A read that was lost says nothing about the account, so what is held of it stays. */
  function fail(cause: unknown): Settled {
    const error = failureMessage(cause, 'Could not load this account.');
    // The overview is asked for at the first denial only: while the state already says denied, the
    // 403 of the next poll does not ask again.
    const accessDenied = workspaceAccessDenied(cause);
    // The list of accounts knows whether this is still one of them, and shows Personal if not.
    if (accessDenied && !store.get().accessDenied) void options.refreshOverview();
    const keepsData = !accessDenied && store.get().workspace;
    const changes = keepsData ? { error } : { ...noData, error, accessDenied };
    return { outcome: { _tag: 'Failed', cause }, changes };
  }

  return {
    getSnapshot: store.get,
    subscribe: store.subscribe,
    start,
    readFor,
    isReadingFor: (lease: SourceLease) => (activationOf(lease)?.reads ?? 0) > 0,
    clearErrorFor(lease: SourceLease) {
      if (activationOf(lease)) patchStore(store, { error: null });
    },
    /** Shows what a command was answered, until the next read. */
    changeFor(lease: SourceLease, change: WorkspaceChange) {
      const { workspace } = store.get();
      if (activationOf(lease) && workspace) patchStore(store, { workspace: change(workspace) });
    },
    // `line` may be a function of the line shown now. An id that the workspace does not list is
    // turned away before the preference is written, so it cannot come back with a later source.
    selectLineFor(lease: SourceLease, line: Update<string>) {
      if (!activationOf(lease)) return;
      const { workspace, selectedLine } = store.get();
      const chosen = typeof line === 'function' ? line(selectedLine) : line;
      if (!workspace?.lines.some(({ id }) => id === chosen)) return;
      linePreference.write(chosen);
      patchStore(store, { selectedLine: chosen });
    },
  };
}

export type SharedWorkspaceSource = ReturnType<typeof createSharedWorkspaceSource>;
