import type { WorkspaceSnapshot } from '@/domain';
import { shareStructure } from '@/state';

/**
 * `next`, with the objects of `held` wherever nothing changed. Calls and texts are taken as they
 * are: the record set has kept theirs, and going through them again would grow with the history.
 */
export function shareWorkspace(
  held: WorkspaceSnapshot,
  next: WorkspaceSnapshot,
): WorkspaceSnapshot {
  const { calls, messages } = next;
  const sameHistory = calls === held.calls && messages === held.messages;
  return shareStructure(sameHistory ? held : { ...held, calls, messages }, next);
}
