import type { WorkspaceSync } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';

/** The running sync, as far as actions use it. */
export type WorkspacePublisher = Pick<WorkspaceSync, 'refresh' | 'stop' | 'readAfterCommand'>;

/** Outlives the syncs that come and go, so that actions can ask for a read without holding one. */
export type WorkspaceFeed = {
  /** Settles when the workspace has been read again and applied. */
  refresh(): Promise<void>;
  /**
   * Settles when a read that began now has ended, however that went: a command has had its own
   * answer, and told as failed it would be sent again.
   */
  readAfterCommand(): Promise<void>;
  /** The workspace as a read that began now has it. Fails if there was none. */
  readAnew(): Promise<WorkspaceSnapshot>;
  bind(publisher: WorkspacePublisher): void;
  unbind(publisher: WorkspacePublisher): void;
  /** The last workspace from the network, with the settings confirmed since. */
  latest(): WorkspaceSnapshot | null;
  accept(workspace: WorkspaceSnapshot | null): void;
};

export function createWorkspaceFeed(): WorkspaceFeed {
  let bound: WorkspacePublisher | null = null;
  let latest: WorkspaceSnapshot | null = null;
  return {
    async refresh() {
      if (!bound) throw new Error('Personal workspace source is unavailable.');
      await bound.refresh();
    },
    async readAfterCommand() {
      const read = await bound?.readAfterCommand().result;
      // What overtook it may have left the service before the command came there.
      if (read?._tag === 'Superseded') await bound?.readAfterCommand().result;
    },
    async readAnew() {
      let read: WorkspaceSnapshot | undefined;
      await bound?.readAfterCommand((workspace) => (read = workspace)).result;
      if (!read) throw new Error('The workspace could not be read.');
      return read;
    },
    bind(publisher) {
      bound = publisher;
    },
    unbind(publisher) {
      if (bound === publisher) bound = null;
    },
    latest: () => latest,
    accept(workspace) {
      latest = workspace;
    },
  };
}
