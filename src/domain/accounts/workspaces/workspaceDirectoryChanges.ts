/*
 * Turns creation and command requests into stored workspace documents in a way that lets a
 * repeated request be recognised. Creation builds the state under an id derived from account and
 * request id and looks for a document already there; a command looks for its receipt in the loaded
 * document. New state is built in memory before the store gets it, and a store that declines it
 * leads to a conflict.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import type { QaAccountPolicy } from '../qa/qaAccount';
import { activeMembershipOf } from './activeParts';
import { changeSharedWorkspace } from './changeSharedWorkspace';
import { createSharedWorkspace } from './createSharedWorkspace';
import { requirePaidByQaAccount, workspaceUnavailable } from './directoryAccess';
import { authorizeDirectoryIntent, resolveCommand } from './directoryCommand';
import {
  WorkspaceCommandRequest,
  WorkspaceCreationRequest,
  type WorkspaceMutationResponse,
} from './directoryRecords';
import { maximumReceipts, type WorkspaceDirectoryStore } from './directoryStore';
import { refusal } from './refusal';
import { validBody } from './requestChecks';
import type { SharedWorkspaceState } from './sharedWorkspace';

/** Creates a workspace, once for each request id of an account. */
export async function createWorkspaceInDirectory(
  store: WorkspaceDirectoryStore,
  ownerAccountId: string,
  body: unknown,
  now: number,
): Promise<WorkspaceMutationResponse> {
  const { requestId, kind, name } = validBody(WorkspaceCreationRequest, body);
  const state = createSharedWorkspace(
    { kind, name },
    {
      actorOwnerAccountId: ownerAccountId,
      newId: operationIdentity(ownerAccountId, requestId),
      now,
      controlledLineAssignmentIds: [],
    },
  );
  // Takes the name from the built state rather than the body, so a repeat is compared in the form
  // that was stored.
  const createFingerprint = JSON.stringify([kind, state.name]);
  const existing = await store.load(state.id);
  if (existing) {
    // A repeat must ask for the same kind and name, and the caller must still belong; it then gets
    // the current revision, which may be later than the one creation gave.
    if (
      existing.createFingerprint !== createFingerprint ||
      !activeMembershipOf(existing.state, ownerAccountId)
    ) {
      throw refusal(
        'conflict',
        'This creation request was already used. Refresh before trying again.',
      );
    }
    return mutationOf(existing.state);
  }
  if (!(await store.create({ state, receipts: [], createFingerprint }))) {
    throw refusal('conflict', 'This account changed. Refresh before trying again.');
  }
  return mutationOf(state);
}

/** Applies a command, once for each request id of an account and only to the revision it expects. */
export async function mutateWorkspaceInDirectory(
  store: WorkspaceDirectoryStore,
  ownerAccountId: string,
  workspaceId: string,
  body: unknown,
  now: number,
  qaPolicy?: QaAccountPolicy,
): Promise<WorkspaceMutationResponse> {
  const { requestId, expectedRevision, command } = validBody(WorkspaceCommandRequest, body);
  const document = await store.load(workspaceId);
  if (!document) throw workspaceUnavailable();
  const { state, receipts } = document;
  requirePaidByQaAccount(qaPolicy, ownerAccountId, state);

  // The expected revision is part of the fingerprint, so the same command under the same request
  // id but for another revision counts as a different change.
  const fingerprint = JSON.stringify([expectedRevision, command]);
  const receipt = receipts.find(
    ({ id, actorOwnerAccountId }) => id === requestId && actorOwnerAccountId === ownerAccountId,
  );
  // Receipts come before the revision check because a retry still carries the old revision: sent
  // for 4 after the workspace reached 5, it would be refused although its change was saved.
  if (receipt) {
    if (receipt.fingerprint === fingerprint) return mutationOf(state);
    throw refusal('conflict', 'This request was already used for a different change.');
  }

  authorizeDirectoryIntent(state, ownerAccountId, command);
  if (state.revision !== expectedRevision) throw changedElsewhere();
  const resolved = await resolveCommand(store, command);
  const lines = await store.inventory(workspaceId);
  const changed = changeSharedWorkspace(state, resolved, {
    actorOwnerAccountId: ownerAccountId,
    newId: operationIdentity(ownerAccountId, requestId),
    now,
    controlledLineAssignmentIds: lines.map((line) => line.id),
  });
  const newReceipt = { id: requestId, actorOwnerAccountId: ownerAccountId, fingerprint };
  // With a maximum of 3, slice(-2) keeps the two newest receipts and the new one makes three; a
  // request whose receipt has dropped out is no longer recognised. Spreading the document keeps
  // the creation fingerprint that a repeated creation is compared with.
  const saved = await store.save(
    {
      ...document,
      state: changed,
      receipts: [...receipts.slice(1 - maximumReceipts), newReceipt],
    },
    expectedRevision,
  );
  if (!saved) throw changedElsewhere();
  return mutationOf(changed);
}

/** The id of whatever a request creates, so that a repeated request addresses the same thing. */
export function operationIdentity(ownerAccountId: string, requestId: string): string {
  // Encoding the pair as a JSON array keeps its parts apart: "a" with "bc" and "ab" with "c" would
  // otherwise join to the same text and share an id.
  return bytesToHex(sha256(utf8ToBytes(JSON.stringify([ownerAccountId, requestId]))));
}

function mutationOf(state: SharedWorkspaceState): WorkspaceMutationResponse {
  return { workspaceId: state.id, revision: state.revision };
}

function changedElsewhere() {
  return refusal('conflict', 'This account changed on another device. Refresh before saving.');
}
