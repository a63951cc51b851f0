export type PendingMessage = {
  lineId: string;
  recipient: string;
  text: string;
  /** The owner takes the conversation over. */
  takeOver: boolean;
  /** The failed text that this one repeats. It doesn't make it another command. */
  retryOf?: string;
};

/** What was asked, and for whom: an account's id, or a shared account's context key. */
export type CommandIdentity =
  | {
      accountId: string;
      kind: 'call' | 'takeover' | 'move' | 'assistant-reply';
      fingerprint: string;
    }
  | { accountId: string; kind: 'message'; message: PendingMessage };

export type PendingCommand = {
  requestId: string;
  /** The outcome is settled: the same request is a new one from now on. */
  complete(): void;
};

export type PendingCommands = {
  /** The command that is pending with this identity, or a new one, with this id if one is given. */
  begin(identity: CommandIdentity, requestId?: string): PendingCommand;
  find(identity: CommandIdentity): PendingCommand | undefined;
  reset(): void;
};

/** Gives a repeated request its first id, so that the service acts on it only once. */
export function createPendingCommands(createRequestId: () => string): PendingCommands {
  const pending = new Map<string, PendingCommand>();
  return {
    begin(identity, requestId) {
      const key = commandKey(identity);
      const command: PendingCommand = pending.get(key) ?? {
        requestId: requestId ?? createRequestId(),
        complete() {
          if (pending.get(key) === command) pending.delete(key);
        },
      };
      pending.set(key, command);
      return command;
    },
    find: (identity) => pending.get(commandKey(identity)),
    reset: () => pending.clear(),
  };
}

function commandKey(identity: CommandIdentity): string {
  const { accountId, kind } = identity;
  if (identity.kind !== 'message') return JSON.stringify([accountId, kind, identity.fingerprint]);
  const { lineId, recipient, text, takeOver } = identity.message;
  return JSON.stringify([accountId, kind, lineId, recipient, text, takeOver]);
}
