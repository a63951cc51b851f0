import { failureStatus, answerLost } from '@/api';
import { NEVER_ARRIVED } from '@/domain';
import { pause } from '@/platform/pause';
import { createStore, type ReadableStore } from '@/state';
import { workspaceAccessDenied } from '../accounts/accessDenied';

const CHECK_EVERY_MS = 2000;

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
      kind:
        | 'call'
        | 'takeover'
        | 'move'
        | 'assistant-reply'
        | 'assistant-join'
        | 'recording'
        | 'text'
        | 'meeting'
        | 'transcript'
        | 'contact'
        | 'line'
        | 'account';
      fingerprint: string;
    }
  | { accountId: string; kind: 'message'; message: PendingMessage };

export type PendingCommand = {
  requestId: string;
  /** An answer to it was lost, so it may have taken effect under this id. */
  lost?: boolean;
  /** Its view ended while it was pending. What became of it is for the next view to find out and tell. */
  left?: boolean;
  /** The outcome is settled: the same request is a new one from now on. */
  complete(): void;
};

export type CommandSteps<Answer> = {
  /**
   * Sends it. An id that has been sent before only asks how that went. Whoever asks again in it
   * calls `lost` before.
   */
  send(requestId: string, lost: () => void): Promise<Answer>;
  /**
   * Reads from the service what became of it: its answer, or nothing if it has had no effect. Fails
   * while that can't be read. What is sent without an id is known by its effect.
   */
  find(requestId: string): Promise<Answer | undefined>;
};

/** A command that `carryOut` has under way. `checking`: its answer was lost, and a read is to tell. */
export type CommandUnderWay = { identity: CommandIdentity; checking: boolean };

export type PendingCommands = {
  /** The command that is pending with this identity, or a new one, with this id if one is given. */
  begin(identity: CommandIdentity, requestId?: string): PendingCommand;
  find(identity: CommandIdentity): PendingCommand | undefined;
  /**
   * Has a command with an effect outside the phone take that effect once, and tells it as it is:
   * - Done: the promise gives its answer.
   * - Failed: the promise fails with a sentence to show. Nothing happened, and it may be given again.
   * - Checking: the promise goes on waiting, since the answer was lost. Nothing is sent meanwhile. As
   *   soon as the service can be read, `find` decides, and the command given again joins this one.
   * That may take as long as the phone is offline, so whoever awaits it asks afterwards whether the
   * owner is still where it was given. Screens of the phone know "checking" from `useCommandState`.
   */
  carryOut<Answer>(identity: CommandIdentity, steps: CommandSteps<Answer>): Promise<Answer>;
  /** Those being sent or checked, also for a screen that is opened only now. */
  underWay: ReadableStore<readonly CommandUnderWay[]>;
  reset(): void;
};

/** The requests on their way, by command. They outlive the view that sent them, as the app does. */
const sent = new Map<string, { requestId: string; answer: Promise<unknown> }>();

/** The answer to a request. Whoever gives the same command while it is on its way waits for it instead. */
function answerTo<Answer>(
  key: string,
  requestId: string,
  send: () => Promise<Answer>,
): Promise<Answer> {
  const awaited = sent.get(key);
  // Under one id the service gives one kind of answer.
  if (awaited?.requestId === requestId) return awaited.answer as Promise<Answer>;
  const answer = send().finally(() => {
    if (sent.get(key)?.answer === answer) sent.delete(key);
  });
  sent.set(key, { requestId, answer });
  return answer;
}

/** Gives a repeated request its first id, so that the service acts on it only once. */
export function createPendingCommands(createRequestId: () => string): PendingCommands {
  const pending = new Map<string, PendingCommand>();
  const outcomes = new WeakMap<PendingCommand, Promise<unknown>>();
  const underWay = createStore<readonly CommandUnderWay[]>([]);

  function begin(identity: CommandIdentity, requestId?: string): PendingCommand {
    const key = commandKey(identity);
    const command: PendingCommand = pending.get(key) ?? {
      requestId: requestId ?? sent.get(key)?.requestId ?? createRequestId(),
      complete() {
        if (pending.get(key) === command) pending.delete(key);
      },
    };
    pending.set(key, command);
    return command;
  }

  const find = (identity: CommandIdentity) => pending.get(commandKey(identity));

  async function run<Answer>(identity: CommandIdentity, steps: CommandSteps<Answer>) {
    const command = begin(identity);
    const { requestId } = command;
    let shown: CommandUnderWay | undefined;
    function show(next?: CommandUnderWay) {
      const others = underWay.get().filter((one) => one !== shown);
      underWay.set(next ? [...others, next] : others);
      shown = next;
    }

    show({ identity, checking: false });
    try {
      const answer = await answerTo(commandKey(identity), requestId, () =>
        steps.send(requestId, () => void (command.lost = true)),
      );
      command.complete();
      return answer;
    } catch (failure) {
      // That a repeat is refused says nothing of the first.
      if (!command.lost && !answerLost(failure)) {
        command.complete();
        throw failure;
      }
      command.lost = true;
      show({ identity, checking: true });
      const isOpen = () => find(identity) === command;
      const answer = await readUntilTold(() => steps.find(requestId), isOpen, failure);
      // One without an effect may still be on its way: given again, it keeps its id.
      if (answer === undefined) throw neverArrived(failure);
      command.complete();
      return answer;
    } finally {
      show();
    }
  }

  return {
    begin,
    find,
    carryOut<Answer>(identity: CommandIdentity, steps: CommandSteps<Answer>) {
      const command = begin(identity);
      // What is the same command has the same kind of answer.
      const joined = outcomes.get(command) as Promise<Answer> | undefined;
      const outcome = joined ?? run(identity, steps).finally(() => outcomes.delete(command));
      outcomes.set(command, outcome);
      return outcome;
    },
    underWay,
    reset() {
      for (const command of pending.values()) command.left = true;
      pending.clear();
      underWay.set([]);
    },
  };
}

async function readUntilTold<Answer>(
  read: () => Promise<Answer>,
  isOpen: () => boolean,
  failure: unknown,
): Promise<Answer> {
  while (isOpen()) {
    try {
      return await read();
    } catch (error) {
      if (workspaceAccessDenied(error)) break;
      await pause(CHECK_EVERY_MS);
    }
  }
  throw failure;
}

/** A service that has answered said itself why. Of a connection that broke, only this is known. */
function neverArrived(failure: unknown): unknown {
  if (failureStatus(failure) !== undefined) return failure;
  return new Error(NEVER_ARRIVED, { cause: failure });
}

function commandKey(identity: CommandIdentity): string {
  const { accountId, kind } = identity;
  if (identity.kind !== 'message') return JSON.stringify([accountId, kind, identity.fingerprint]);
  const { lineId, recipient, text, takeOver } = identity.message;
  return JSON.stringify([accountId, kind, lineId, recipient, text, takeOver]);
}
