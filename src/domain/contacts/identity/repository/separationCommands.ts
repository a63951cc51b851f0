/*
 * Applies identity commands to the stored document and queues for the service those decisions that
 * concern cloud sources alone. Both entry points, one for running a command and one for undoing a
 * separation, do their own checks and then meet in applyCommand, which calls the injected change
 * function. A separation's receipt gets a fingerprint of the state it left behind, and a later
 * undo compares that with the current state. Documents are copied, not altered, so a refusal at
 * any step leaves the given one as it was.
 */
import type { ContactIdentityCommandResult } from '../contactIdentityEngine';
import type { CloudContactDecision } from '../records/cloudContacts';
import { reject } from '../records/reject';
import type { ContactIdentityState } from '../records/identityState';
import { CLOUD_OUTBOX_LIMIT, type ContactSourceDocument } from './contactSourceDocument';
import { refuse } from './refuse';
import { projectContactSourceSeparations } from './contactSourceSeparations';
import { contactSeparationUndoFingerprint } from './contactSeparationUndoFingerprint';
import type { ChangeIdentity, IdentityChange } from './identityCommands';

export interface ContactSourceCommandResult {
  document: ContactSourceDocument;
  commandId: string;
  status: ContactIdentityCommandResult['status'];
}

/** Runs a command as the owner asks for it. Only sources that can be seen are linked again. */
export function runCommand(
  document: ContactSourceDocument,
  command: IdentityChange,
  expectedRevision: number | undefined,
  change: ChangeIdentity,
): ContactSourceCommandResult {
  if (command._tag === 'ClearSeparation') {
    const view = separationView(document, command.separationId);
    // A separation without a view passes here and is left to the change function to judge.
    if (view && !view.canRelink) reject('SourceUnavailable');
  }
  return applyCommand(document, command, expectedRevision, change);
}

/** Undoes the separation that a command made, as long as nothing around it has changed since. */
export function undoSeparation(
  document: ContactSourceDocument,
  commandId: string,
  revision: number,
  change: ChangeIdentity,
): ContactSourceCommandResult {
  const { identity } = document;
  // A caller can't know a later revision than the document has: with the document at 4, asking for
  // 5 is a conflict.
  if (identity.revision < revision) reject('RevisionConflict');
  // All three must match, so a command id given with the wrong revision finds nothing.
  const receipt = identity.receipts.find(
    (made) =>
      made.commandId === commandId && made.kind === 'Separate' && made.revision === revision,
  );
  if (!receipt) return reject('NotFound');
  const separationId = `separation:${commandId}`;
  // A receipt without a fingerprint can be undone only while the revision stands still. With one,
  // the revision may move on: made at 7, with the document now at 9, the undo goes ahead if the
  // fingerprint is still the same.
  const isAsMade =
    receipt.undoFingerprint === undefined
      ? identity.revision === revision
      : contactSeparationUndoFingerprint(identity, separationId) === receipt.undoFingerprint;
  if (!isAsMade) reject('RevisionConflict');
  // A missing view counts as one that can't be undone.
  if (!separationView(document, separationId)?.canUndo) reject('SourceUnavailable');
  // No revision is expected here, because the document may rightly have moved past the one the
  // separation was made at.
  return applyCommand(document, { _tag: 'ClearSeparation', separationId }, undefined, change);
}

function separationView(document: ContactSourceDocument, separationId: string) {
  return projectContactSourceSeparations(document).find(
    (view) => view.separationId === separationId,
  );
}

function applyCommand(
  document: ContactSourceDocument,
  command: IdentityChange,
  expectedRevision: number | undefined,
  change: ChangeIdentity,
): ContactSourceCommandResult {
  const { commandId, status, state } = change(document.identity, command, expectedRevision);
  // The same document object goes back, so a command without effect queues nothing and leaves the
  // receipts alone.
  if (status === 'NoOp') return { document, commandId, status };
  const identity = command._tag === 'Separate' ? withUndoFingerprint(state, commandId) : state;
  // Taken from the identity before the change, where a separation about to be cleared can still be
  // looked up.
  const decision = cloudDecision(document.identity, command, commandId);
  return {
    document: {
      ...document,
      identity,
      ...(decision && { cloudOutbox: queued(document, decision) }),
    },
    commandId,
    status,
  };
}

function withUndoFingerprint(state: ContactIdentityState, commandId: string): ContactIdentityState {
  // Computed on the state after the command, which is what an undo will find if nothing has
  // happened in between.
  const undoFingerprint = contactSeparationUndoFingerprint(state, `separation:${commandId}`);
  return {
    ...state,
    receipts: state.receipts.map((receipt) =>
      receipt.commandId === commandId ? { ...receipt, undoFingerprint } : receipt,
    ),
  };
}

/** What the service has to hear of a command: only what concerns cloud sources alone. */
function cloudDecision(
  before: ContactIdentityState,
  command: IdentityChange,
  id: string,
): CloudContactDecision | undefined {
  // A Separate command names its two sides itself, while a clearing one names only the separation,
  // whose sides are looked up. Other commands have nothing to send.
  const separation =
    command._tag === 'ClearSeparation'
      ? before.separations.find((known) => known.id === command.separationId)
      : command._tag === 'Separate'
        ? command
        : undefined;
  if (!separation) return undefined;
  // An id that no source has counts as not from the cloud.
  const isCloudSource = (sourceId: string) =>
    before.sources.some((source) => source.id === sourceId && source.reference._tag !== 'Device');
  const { left, right } = separation;
  // A single device source on either side keeps the whole decision from the service.
  if (![...left, ...right].every(isCloudSource)) return undefined;
  return command._tag === 'ClearSeparation'
    ? { id, kind: 'clear', separationId: command.separationId }
    : { id, kind: 'separate', left, right };
}

function queued(
  { cloudOutbox = [] }: ContactSourceDocument,
  decision: CloudContactDecision,
): CloudContactDecision[] {
  // A full queue refuses the whole command instead of dropping a decision: with a limit of 512,
  // the 512th still gets in and the next one throws. The new identity is lost with it, so the two
  // can't drift apart.
  if (cloudOutbox.length >= CLOUD_OUTBOX_LIMIT) refuse('StorageUnavailable');
  return [...cloudOutbox, decision];
}
