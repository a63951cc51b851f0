import type { WorkspaceSnapshot } from '@/domain';
import { untilAborted } from '../waiting/waitFor';
import type { WorkspaceSyncCoreOptions } from './syncOptions';

export type WorkspaceReadOutcome =
  | { _tag: 'Accepted' }
  /** A later workspace was applied first. */
  | { _tag: 'Superseded' }
  /** The sync was stopped. */
  | { _tag: 'Disposed' }
  | { _tag: 'Failed'; cause: unknown };

export type WorkspaceReadTask = {
  order: number;
  result: Promise<WorkspaceReadOutcome>;
  /** The outcome as it stands now: a read can become obsolete after it has ended. */
  requalify(outcome: WorkspaceReadOutcome): WorkspaceReadOutcome;
};

type OnRead = (workspace: WorkspaceSnapshot) => void;

/**
 * Gives every workspace a number, a read when it begins and the stream's when it arrives, and drops
 * one that comes after a later one was applied.
 */
export function createOrderedReads(options: WorkspaceSyncCoreOptions, stopped: AbortSignal) {
  let lastOrder = 0;
  let appliedOrder = 0;
  let inFlight: { order: number; done: Promise<void> } | undefined;

  function obsolete(order: number): WorkspaceReadOutcome | undefined {
    if (stopped.aborted) return { _tag: 'Disposed' };
    return order < appliedOrder ? { _tag: 'Superseded' } : undefined;
  }

  const isForeign = (workspace: WorkspaceSnapshot) =>
    options.acceptsWorkspace?.(workspace) === false;

  function apply(workspace: WorkspaceSnapshot, order: number): WorkspaceReadOutcome {
    const late = obsolete(order);
    if (late) return late;
    if (isForeign(workspace)) {
      const cause = new Error('Workspace snapshot does not belong to the current source');
      return { _tag: 'Failed', cause };
    }
    appliedOrder = order;
    options.onWorkspace(workspace);
    if (!stopped.aborted) options.onReachable(true);
    return { _tag: stopped.aborted ? 'Disposed' : 'Accepted' };
  }

  async function readSnapshot(order: number, onRead?: OnRead): Promise<WorkspaceReadOutcome> {
    if (stopped.aborted) return { _tag: 'Disposed' };
    try {
      const workspace = await untilAborted(options.loadSnapshot(stopped), stopped);
      const outcome = apply(workspace, order);
      const isLate = outcome._tag === 'Superseded' && !isForeign(workspace);
      if (outcome._tag === 'Accepted' || isLate) onRead?.(workspace);
      return outcome;
    } catch (cause) {
      return obsolete(order) ?? { _tag: 'Failed', cause };
    }
  }

  async function settleSharedRead(order: number): Promise<void> {
    const outcome = await readSnapshot(order);
    inFlight = undefined;
    if (outcome._tag === 'Failed' && !obsolete(order)) throw outcome.cause;
  }

  return {
    obsolete,

    applyStreamed(workspace: WorkspaceSnapshot): void {
      apply(workspace, (lastOrder += 1));
    },

    /** Refreshes and repairs share the read that is under way. */
    sharedRead(): { order: number; done: Promise<void> } {
      if (inFlight) return inFlight;
      const order = (lastOrder += 1);
      return (inFlight = { order, done: settleSharedRead(order) });
    },

    /** A read under way may have left before the command did, so this one is never shared. */
    readAfterCommand(onRead?: OnRead): WorkspaceReadTask {
      const order = (lastOrder += 1);
      return {
        order,
        result: readSnapshot(order, onRead),
        requalify: (outcome) => obsolete(order) ?? outcome,
      };
    },
  };
}
