import type { PendingCommand } from '@/data';
import { CallerContactSaveFailed, failureMessage, type WorkspaceSnapshot } from '@/domain';
import type { ConversationRoad } from './conversationRoad';

/** The service takes no request id for a contact, so it is known by what was entered. */
export const contactCommand = (name: string, number: string) =>
  ({ kind: 'contact', fingerprint: JSON.stringify([name, number]) }) as const;

/** The contacts that there were before a save, which are not what became of it. */
const contactsBefore = new WeakMap<PendingCommand, ReadonlySet<string>>();

/** Saves a contact once, however often its answer is lost. It fails only for one that isn't there. */
export async function saveContact(
  road: ConversationRoad,
  name: string,
  number: string,
  note?: string,
): Promise<void> {
  const { pending, accountId } = road;
  authorizeCallerContactSave(road.requireConnection);
  const identity = { accountId, ...contactCommand(name, number) };
  const command = pending.begin(identity);
  const known = contactsBefore.get(command) ?? contactIds(road.latest());
  contactsBefore.set(command, known);
  let missing = false;

  async function find() {
    const { contacts } = await road.readAnew();
    const saved = contacts.find(
      (one) => !known.has(one.id) && one.name === name && one.vizezNumber === number,
    );
    missing = !saved;
    return saved;
  }

  try {
    await pending.carryOut(identity, {
      // One that was given up as missing may have arrived since.
      send: async () =>
        (command.lost ? await find() : undefined) ??
        road.post('/v1/contacts', { name, number, note }),
      find,
    });
  } catch (error) {
    if (!missing) throw error;
    throw new CallerContactSaveFailed({ outcome: 'rejected', message: failureMessage(error, '') });
  }
  void road.refresh();
}

/** A refusal before anything was sent is certain, which a failed request is not. */
export function authorizeCallerContactSave(check: () => void): void {
  try {
    check();
  } catch (error) {
    const message = failureMessage(error, 'Review your access before trying again.');
    throw new CallerContactSaveFailed({ outcome: 'rejected', message });
  }
}

const contactIds = (workspace: WorkspaceSnapshot | null): ReadonlySet<string> =>
  new Set(workspace?.contacts.map(({ id }) => id));
