import { request } from '@/api';
import { scopedPath } from '@/data';
import { canonicalDestination } from '@/voice';
import { RECONNECT_FIRST } from '../../sync/workspaceState';
import type { SharedPhoneContext } from '../sharedPhoneContext';

export type CommandRoad = ReturnType<typeof commandRoad>;

/**
 * How commands reach the selected shared account. Each is refused, when it is made and again just
 * before it leaves, once that account is no longer the one shown.
 */
export function commandRoad({ groups, source, data }: SharedPhoneContext) {
  const path = (unscoped: string) => scopedPath(groups.selected.id, unscoped);

  async function send(
    to: string,
    body: object,
    signal?: AbortSignal,
    guard = source.assertSelected,
  ) {
    guard();
    return request(path(to), body, signal, guard);
  }

  /** Reads the workspace again, and then the directory. Never fails. */
  async function refresh(): Promise<void> {
    await source.loadAfterCommand();
    if (source.isCurrent()) await groups.refresh();
  }

  return {
    path,
    send,
    refresh,
    /** What was never read shows as its default, and a change of that would overwrite the true one. */
    assertRead(): void {
      source.assertSelected();
      if (!source.workspace) throw new Error(RECONNECT_FIRST);
    },
    /** A typed number in E.164, as dialled from one of the account's lines. */
    canonical(typed: string, lineId: string): string {
      const line = data.lines.find(({ id }) => id === lineId);
      if (!line) throw new Error('Choose a number assigned to you in this account.');
      return canonicalDestination(typed, line.country);
    },
  };
}
