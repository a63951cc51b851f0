import {
  conversationPersonName,
  type HistoricalLine,
  type LiveCallRecord,
  type WorkspaceLine,
  type WorkspaceSnapshot,
} from '@/domain';
import type { SavedNames } from '@/presentation';

/** Whose call the active one is, which need not be the account that is shown. */
export type ActiveCallOwner = {
  /** The name of a shared account. */
  account?: string;
  accountId?: string;
  line?: WorkspaceLine | HistoricalLine;
  /** Who is saved there. */
  names: SavedNames;
};

/** The line, which a provisional call doesn't have by itself, and who the call is with. */
export function activeCallIdentity(
  call: Pick<LiveCallRecord, 'destination' | 'lineId' | 'name'>,
  names: SavedNames,
  lines: readonly WorkspaceLine[],
): { lineId: string; name: string } {
  const line = call.lineId ? lines.find(({ id }) => id === call.lineId) : onlyVoiceLine(lines);
  return { lineId: line?.id ?? call.lineId, name: activeCallName(call, { line, names }) };
}

export function activeCallName(
  { destination, name }: Pick<LiveCallRecord, 'destination' | 'name'>,
  { line, names }: Pick<ActiveCallOwner, 'line' | 'names'>,
): string {
  const contactName = names.of(destination, line)?.name;
  return conversationPersonName({ contactName, callNames: [name], number: destination });
}

function onlyVoiceLine(lines: readonly WorkspaceLine[]): WorkspaceLine | undefined {
  const withVoice = lines.filter(({ voice }) => voice !== false);
  return withVoice.length === 1 ? withVoice[0] : undefined;
}

export function activeCallOwner(
  account: string | undefined,
  lineId: string,
  data: Pick<WorkspaceSnapshot, 'lines' | 'historicalLines'> & { names: SavedNames },
  accountId?: string,
): ActiveCallOwner {
  const line = [...data.lines, ...(data.historicalLines ?? [])].find(({ id }) => id === lineId);
  return { account, ...(accountId && { accountId }), line, names: data.names };
}

/** The shared account that an action on a call goes to; null for the personal one. */
export function callActionWorkspace(
  callId: string,
  scope: {
    personalCallId?: string;
    activeGroup?: { callId: string; workspaceId: string };
    selectedGroupId: string | null;
  },
): string | null {
  if (callId === scope.personalCallId) return null;
  if (callId === scope.activeGroup?.callId) return scope.activeGroup.workspaceId;
  return scope.selectedGroupId;
}
