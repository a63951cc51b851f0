import type { PendingCommands } from '@/data';
import type { MessageRecord, WorkspaceSnapshot } from '@/domain';

/** How the texts and calls of one account reach the service. */
export type ConversationRoad = {
  /** What the account's pending commands are filed under. */
  accountId: string;
  pending: PendingCommands;
  /** The texts that have come from the service. */
  messages: readonly MessageRecord[];
  /** What was read last, also since this road was made. */
  latest(): WorkspaceSnapshot | null;
  /** The workspace as a read that begins now has it. Fails if there is none. */
  readAnew(): Promise<WorkspaceSnapshot>;
  selectedLineId: string;
  /** A typed number in E.164, as dialled from a line. Refuses a line that the account lacks. */
  recipientOf(to: string, lineId: string): string;
  /** Refuses while nothing may be sent. */
  requireConnection(): void;
  /** Refuses once the account is no longer the one that this road was made for. */
  assertCurrent(): void;
  /** `guard` is asked before it leaves, in place of the account's own. */
  post(path: string, body: object, guard?: () => void): Promise<unknown>;
  /** Reads the workspace again after a command, and never fails. */
  refresh(): Promise<unknown>;
};
