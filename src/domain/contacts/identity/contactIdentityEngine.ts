import { decodeExact } from '../../base/record';
import { ingest } from './commands/ingest';
import { preferAnchor } from './commands/preferAnchor';
import { reviewSelections } from './commands/review';
import { clearSeparation, makeSeparation } from './commands/separations';
import { setSelf } from './commands/setSelf';
import { undoLinks } from './commands/undoLinks';
import { validate } from './commands/validate';
import { deriveContactIdentity } from './people/deriveContactIdentity';
import type { ContactIdentityProjection } from './people/projection';
import { emptyState } from './records/emptyState';
import { isExactState } from './records/exactState';
import { ContactIdentityCommand } from './records/identityCommand';
import { ContactIdentityFailure } from './records/identityFailure';
import { reject } from './records/reject';
import {
  ContactIdentityContext,
  type ContactIdentityReceiptItem,
  type ContactIdentityState,
} from './records/identityState';
import { referenceKey } from './records/sourceReference';

export interface ContactIdentityCommandResult {
  status: 'Applied' | 'AlreadyApplied' | 'NoOp';
  state: ContactIdentityState;
  projection: ContactIdentityProjection;
  /** What became of each item of a review. */
  items: ContactIdentityReceiptItem[];
}

export function createContactIdentity(context: ContactIdentityContext): ContactIdentityState {
  return emptyState(decodeExact(ContactIdentityContext, context) ?? reject('InvalidInput'));
}

/** Reads the people out of a state. */
export function projectContactIdentity(
  context: ContactIdentityContext,
  state: ContactIdentityState,
): ContactIdentityProjection {
  if (!isExactState(state)) reject('InvalidInput');
  return sound(() => {
    validate(context, state);
    return deriveContactIdentity(state, false).projection;
  });
}

/**
 * Changes a state by one command, wholly or not at all. A command that comes again is known by its
 * id and changes nothing; one made on an older state is refused where that could matter.
 */
export function applyContactIdentityCommand(
  context: ContactIdentityContext,
  state: ContactIdentityState,
  command: ContactIdentityCommand,
): ContactIdentityCommandResult {
  if (!isExactState(state)) reject('InvalidInput');
  const decoded = decodeExact(ContactIdentityCommand, command) ?? reject('InvalidInput');
  return sound(() => {
    validate(context, state);
    return apply(context, state, decoded);
  });
}

/** Whatever fails inside, other than by a refusal, is a fault of the state. */
function sound<T>(step: () => T): T {
  try {
    return step();
  } catch (error) {
    if (error instanceof ContactIdentityFailure) throw error;
    return reject('InvalidState');
  }
}

function apply(
  context: ContactIdentityContext,
  state: ContactIdentityState,
  command: ContactIdentityCommand,
): ContactIdentityCommandResult {
  const { commandId, expectedRevision, _tag: kind } = command;
  const intent = commandIntent(command);
  const unchanged = (
    status: 'AlreadyApplied' | 'NoOp',
    items: ContactIdentityReceiptItem[],
  ): ContactIdentityCommandResult => ({
    status,
    state,
    projection: deriveContactIdentity(state, false).projection,
    items,
  });

  const receipt = state.receipts.find((known) => known.commandId === commandId);
  if (receipt) {
    if (receipt.kind !== kind || receipt.intent !== intent) reject('CommandIdConflict');
    return unchanged('AlreadyApplied', receipt.items);
  }
  // Reviews and undos carry what they rest on and are judged by that.
  const isTimeless = kind === 'Review' || kind === 'Undo';
  const { revision } = state;
  if (expectedRevision > revision || (expectedRevision < revision && !isTimeless)) {
    reject('RevisionConflict');
  }

  const changed = run({ ...state, revision: revision + 1 }, command);
  if (!changed) return unchanged('NoOp', []);
  const { items = [], state: next } = changed;
  const entry = { commandId, kind, revision: next.revision, intent, items };
  const derived = deriveContactIdentity({ ...next, receipts: [...next.receipts, entry] }, true);
  validate(context, derived.state);
  return { status: 'Applied', ...derived, items };
}

interface Change {
  state: ContactIdentityState;
  items?: ContactIdentityReceiptItem[];
}

/** Runs a command on a state of the next revision, or gives nothing when it changes nothing. */
function run(state: ContactIdentityState, command: ContactIdentityCommand): Change | undefined {
  switch (command._tag) {
    case 'Ingest':
      return { state: ingest(state, command.records) };
    case 'Review':
      return reviewSelections(state, command.commandId, command.items);
    case 'Separate': {
      const { commandId, left, right } = command;
      const id = `separation:${commandId}`;
      return { state: makeSeparation(state, { id, left, right, origin: 'not-same' }) };
    }
    case 'ClearSeparation': {
      const cleared = clearSeparation(state, command.separationId);
      return cleared && { state: cleared };
    }
    case 'Undo':
      return { state: undoLinks(state, command.assertionIds) };
    case 'SetSelf':
      return { state: setSelf(state, command.sourceIds, command.value) };
    case 'PreferAnchor':
      return { state: preferAnchor(state, command.anchorId) };
    case 'Recompute':
      return { state };
  }
}

/**
 * The text by which a repeated command is known. It is stored, so the order of its fields, which is
 * that of the records, must never change. Of contacts taken in it keeps only which they were.
 */
function commandIntent(command: ContactIdentityCommand): string {
  if (command._tag !== 'Ingest') return JSON.stringify(command);
  const records = command.records.map(({ id, reference, revision, availability }) => ({
    id,
    reference: referenceKey(reference),
    revision,
    availability,
  }));
  return JSON.stringify({ ...command, records });
}
