import {
  createNumberDiscoveryCoordinator,
  workspaceCacheStore,
  type NumberDiscoveryCacheRecord,
  type NumberDiscoveryCoordinator,
} from '@/data';
import { emptyNumberDiscoveryDraft, failureMessage, type WorkspaceSnapshot } from '@/domain';

/** The number choices that the device keeps for one account. */
export type LocalDraftHolder = {
  accountId: string;
  coordinator: NumberDiscoveryCoordinator;
  /** Ends every late step of that account's work on them. */
  abortController: AbortController;
};

export type LocalNumberDiscovery = ReturnType<typeof createLocalNumberDiscovery>;

/** Holds the choices of the shown account, and of no other. */
export function createLocalNumberDiscovery() {
  let holder: LocalDraftHolder | null = null;

  function close(): void {
    holder?.abortController.abort();
    holder = null;
  }

  return {
    current: () => holder,
    close,

    open(accountId: string, identity: string, saved: NumberDiscoveryCacheRecord | null): void {
      close();
      holder = {
        accountId,
        coordinator: createNumberDiscoveryCoordinator(workspaceCacheStore, identity, saved),
        abortController: new AbortController(),
      };
    },

    keepAccount(accountId: string): void {
      if (holder?.accountId !== accountId) close();
    },

    abortFor(accountId: string): void {
      if (holder?.accountId === accountId) holder.abortController.abort();
    },

    /**
     * The workspace to show. What was chosen on this device wins over what arrives, until the
     * service has accepted it; after that the service's choices are the device's too.
     */
    reconcile(
      incoming: WorkspaceSnapshot,
      source: 'cache' | 'network',
      accountId: string,
      report: (text: string) => void,
    ): WorkspaceSnapshot {
      if (holder?.accountId !== accountId) return incoming;
      const record = holder.coordinator.snapshot();
      if (record?.pendingSync) return { ...incoming, numberDiscoveryDraft: record.draft };
      if (source === 'network') {
        holder.coordinator
          .adoptServer(incoming.numberDiscoveryDraft ?? emptyNumberDiscoveryDraft())
          .catch((failure: unknown) =>
            report(withReason('Could not save your latest number choices on this device', failure)),
          );
      }
      return incoming;
    },
  };
}

/** Whether late work on a holder may still show its result. */
export function ownsLocalDraft(
  local: LocalNumberDiscovery,
  holder: LocalDraftHolder,
  shownAccountId: string,
): boolean {
  return local.current() === holder && holder.accountId === shownAccountId;
}

/** A sentence that ends with what the failure says, where it says anything. */
export function withReason(opening: string, failure: unknown): string {
  const reason = failureMessage(failure, '');
  return reason ? `${opening}: ${reason}` : `${opening}.`;
}
