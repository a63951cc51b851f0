import { createClientPublication, type ClientPublication } from '@/state';
import type { WorkspacePublisher } from './workspaceFeed';

/** One stretch of time in which an account's workspace may be read. Late work is tied to it. */
export type SourcePhase = {
  id: string;
  accountId: string;
  isActive(): boolean;
  getPublisher(): WorkspacePublisher | null;
  /** Only an active phase takes a publisher. */
  bindPublisher(publisher: WorkspacePublisher | null): void;
};

type SourceOptions = {
  accountId: string;
  enabled: boolean;
  createId(): string;
  isAuthorized(): boolean;
};

export type PersonalWorkspaceSource = Omit<ClientPublication<SourcePhase | null>, 'publish'> & {
  /** Gives the way to stop the phase it began, if it began one. `adopt` hears of it first. */
  start(adopt: (phase: SourcePhase) => void): (() => void) | undefined;
};

export function createPersonalWorkspaceSource({
  accountId,
  enabled,
  createId,
  isAuthorized,
}: SourceOptions): PersonalWorkspaceSource {
  const { publish, ...phases } = createClientPublication<SourcePhase | null>(null);

  function start(adopt: (phase: SourcePhase) => void) {
    if (!enabled || !isAuthorized()) return undefined;
    let running = true;
    let publisher: WorkspacePublisher | null = null;
    const phase: SourcePhase = {
      id: createId(),
      accountId,
      isActive: () => running && isAuthorized(),
      getPublisher: () => publisher,
      bindPublisher(next) {
        if (!next || phase.isActive()) publisher = next;
      },
    };
    adopt(phase);
    publish(phase);
    return () => {
      running = false;
      publisher?.stop();
      publisher = null;
      if (phases.getSnapshot() === phase) publish(null);
    };
  }

  return { ...phases, start };
}
