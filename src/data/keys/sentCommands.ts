import { z } from 'zod';
import { parsedJson, WorkspaceKind } from '@/domain';
import { createScopeForgetting } from '../storage/scopeForgetting';
import { workspaceCacheStore } from '../storage/workspaceCacheStore';

/** For which account, and how long it may still arrive there. */
const SentPurchase = z.object({ accountId: z.string(), number: z.string(), until: z.number() });

/** Within this time, the same wish is the same account. */
const SentAccount = z.object({
  kind: WorkspaceKind,
  name: z.string(),
  requestId: z.string(),
  until: z.number(),
});

/** A call of the assistant, with its brief. */
const SentCall = z.object({
  /** What the account's pending commands are filed under. */
  accountId: z.string(),
  lineId: z.string(),
  destination: z.string(),
  objective: z.string(),
  requestId: z.string(),
  until: z.number(),
});
export type SentCall = z.infer<typeof SentCall>;

const forgetting = createScopeForgetting();
const keyOf = (what: string, identity: string) => `vizez_sent_${what}_${identity}`;

/**
 * The commands that may have left the device and were not answered, or not yet, so that an app that
 * ended before knows of them. Those for shared accounts too are kept with whoever is signed in.
 */
function sentCommands<Command extends { until: number }>(
  what: string,
  schema: z.ZodType<Command>,
  wishOf: (command: Omit<Command, 'until' | 'requestId'>) => string,
) {
  async function stored(identity: string): Promise<Command[]> {
    const text = await workspaceCacheStore.getItem(keyOf(what, identity));
    const commands = z.array(schema).safeParse(parsedJson(text ?? '')).data ?? [];
    return commands.filter(({ until }) => until > Date.now());
  }

  let lastChange = Promise.resolve();

  /** In turn: several commands may be answered at once, and each change reads what the last has left. */
  function replace(identity: string, command: Command, kept: Command[]): Promise<void> {
    const change = lastChange.then(() => write(identity, command, kept));
    lastChange = change.catch(() => {});
    return change;
  }

  async function write(identity: string, command: Command, kept: Command[]): Promise<void> {
    const others = (await stored(identity)).filter((one) => wishOf(one) !== wishOf(command));
    if (forgetting.refused(identity)) return;
    const commands = JSON.stringify([...others, ...kept]);
    await workspaceCacheStore.setItem(keyOf(what, identity), commands);
  }

  return {
    async read(identity: string): Promise<Command[]> {
      await forgetting.settled(identity);
      forgetting.admit(identity);
      return stored(identity);
    },
    keep: (identity: string, command: Command) => replace(identity, command, [command]),
    drop: (identity: string, command: Command) => replace(identity, command, []),
  };
}

export const sentPurchases = sentCommands('purchases', SentPurchase, ({ number }) => number);

export const sentAccounts = sentCommands('accounts', SentAccount, ({ kind, name }) =>
  JSON.stringify([kind, name]),
);

export const sentCalls = sentCommands('calls', SentCall, ({ accountId, lineId, destination }) =>
  JSON.stringify([accountId, lineId, destination]),
);

export const forgetSentCommands = forgetting.forget;

export function isAccountSentCommandsKey(_accountId: string, identity: string) {
  const keys = ['purchases', 'accounts', 'calls'].map((what) => keyOf(what, identity));
  return (key: string): boolean => keys.includes(key);
}
