import { useMemo } from 'react';
import type { CommandIdentity, CommandUnderWay, PendingCommands } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import { useStore } from '@/state';
import { personalOf, useVizezState } from './VizezStateProvider';

/** A command of the shown account. */
export type AccountCommand = Omit<Exclude<CommandIdentity, { kind: 'message' }>, 'accountId'>;

export type AccountCommandSteps<Answer> = {
  send(requestId: string, lost: () => void): Promise<Answer>;
  /** What the workspace shows of its effect, or nothing. */
  foundIn(workspace: WorkspaceSnapshot, requestId: string): Answer | undefined;
};

/** The pending commands as the screens of one account use them. */
export type AccountCommands = {
  commandsUnderWay: readonly CommandUnderWay[];
  /** For a screen that sends by itself: see `carryOut` of the pending commands. */
  carryOut<Answer>(command: AccountCommand, steps: AccountCommandSteps<Answer>): Promise<Answer>;
};

export function useAccountCommands(
  pending: PendingCommands,
  accountId: string,
  readWorkspace: () => Promise<WorkspaceSnapshot>,
): AccountCommands {
  const all = useStore(pending.underWay);
  return {
    commandsUnderWay: useMemo(
      () => all.filter(({ identity }) => identity.accountId === accountId),
      [accountId, all],
    ),
    carryOut: (command, { send, foundIn }) =>
      pending.carryOut(
        { ...command, accountId },
        { send, find: async (requestId) => foundIn(await readWorkspace(), requestId) },
      ),
  };
}

/** What a screen says of a command that is being checked. */
export const CHECKING_COMMAND = 'The connection broke. Checking whether this went out.';

/**
 * Whether a command, or any of its kind, is being sent or, its answer lost, checked. A screen offers no
 * second go then.
 */
export function useCommandState(
  { kind, fingerprint }: Pick<AccountCommand, 'kind'> & Partial<AccountCommand>,
  scope: 'shown' | 'personal' = 'shown',
): 'sending' | 'checking' | undefined {
  return useVizezState((vizez) => {
    const { commandsUnderWay } = scope === 'personal' ? personalOf(vizez) : vizez;
    const found = commandsUnderWay.find(
      ({ identity }) =>
        identity.kind !== 'message' &&
        identity.kind === kind &&
        (fingerprint === undefined || identity.fingerprint === fingerprint),
    );
    return found && (found.checking ? 'checking' : 'sending');
  });
}
