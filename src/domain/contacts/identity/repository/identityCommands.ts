import {
  applyContactIdentityCommand,
  type ContactIdentityCommandResult,
} from '../contactIdentityEngine';
import type { ContactIdentityCommand } from '../records/identityCommand';
import type {
  ContactIdentityContext,
  ContactIdentitySourceRecord,
  ContactIdentityState,
} from '../records/identityState';

type WithoutHead<Command> = Command extends unknown
  ? Omit<Command, 'commandId' | 'expectedRevision'>
  : never;

/** A command as callers give it: the repository numbers it and says which state it is for. */
export type IdentityChange = WithoutHead<ContactIdentityCommand>;

/** Applies a change to an identity state, as a new command on the state's present revision. */
export type ChangeIdentity = (
  identity: ContactIdentityState,
  change: IdentityChange,
  expectedRevision?: number,
) => ContactIdentityCommandResult & { commandId: string };

export function identityChanger(
  context: ContactIdentityContext,
  newId: () => string,
): ChangeIdentity {
  return (identity, change, expectedRevision = identity.revision) => {
    const commandId = newId();
    const command = { commandId, expectedRevision, ...change } as ContactIdentityCommand;
    return { commandId, ...applyContactIdentityCommand(context, identity, command) };
  };
}

/** Takes records in. Without any there is no command, and the state stays as it is. */
export function ingestRecords(
  identity: ContactIdentityState,
  records: ContactIdentitySourceRecord[],
  change: ChangeIdentity,
): ContactIdentityState {
  return records.length === 0 ? identity : change(identity, { _tag: 'Ingest', records }).state;
}
