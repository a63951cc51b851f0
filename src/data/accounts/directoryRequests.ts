import { randomUUID } from 'expo-crypto';
import { askedAgainWhenLost, failureStatus, requestSchema } from '@/api';
import {
  type RecipientInvite,
  type WorkspaceCommand,
  WorkspaceDirectoryView,
  type WorkspaceKind,
  WorkspaceMutationResponse,
  WorkspaceOverview,
} from '@/domain';
import { createPendingCommands } from '../commands/pendingCommands';
import { sentAccounts } from '../keys/sentCommands';
import { accountWorkspaceIdentity } from '../storage/accountWorkspaceIdentity';

const SAME_WISH_MS = 24 * 3_600_000;

/** A client invites by number or address; only the service knows whose account that is. */
export type SharedAccountCommand = Exclude<WorkspaceCommand, { type: 'invite' }> | RecipientInvite;

const accountPath = (id: string) => `/v1/workspaces/${encodeURIComponent(id)}`;

/** A path of the service, as a member of a shared account asks for it. */
export function scopedPath(workspaceId: string, path: string): string {
  return `${accountPath(workspaceId)}/vizez/${path.replace(/^\/v1\//, '')}`;
}

export const readDirectory = () => requestSchema('/v1/workspaces', WorkspaceDirectoryView);

export const readOverview = (id: string) => requestSchema(accountPath(id), WorkspaceOverview);

/**
 * A change that is repeated goes out with its first body, the revision too: under the same request
 * id another body would be another change, and one that was applied would read as refused.
 */
export function createDirectoryCommands(accountId: string) {
  const creations = createPendingCommands(randomUUID);
  let pending: { fingerprint: string; body: object } | undefined;

  function begin(what: unknown[], fields: object) {
    const fingerprint = JSON.stringify(what);
    if (pending?.fingerprint !== fingerprint) {
      pending = { fingerprint, body: { requestId: randomUUID(), ...fields } };
    }
    const begun = pending;
    const complete = () => {
      if (pending === begun) pending = undefined;
    };
    return { body: begun.body, complete };
  }

  return {
    async mutate(id: string, command: SharedAccountCommand, expectedRevision: number) {
      const { body, complete } = begin([id, command], { expectedRevision, command });
      try {
        const path = `${accountPath(id)}/commands`;
        const answer = await requestSchema(path, WorkspaceMutationResponse, body);
        complete();
        return answer;
      } catch (error) {
        if (failureStatus(error) === 409) complete();
        throw error;
      }
    },

    /** `known` are the accounts that there were before. */
    async create(kind: WorkspaceKind, name: string, known: readonly { id: string }[]) {
      const identity = await accountWorkspaceIdentity({ accountId });
      const sent = await sentAccounts.read(identity).catch(() => []);
      const again = sent.find((one) => one.kind === kind && one.name === name);
      const command = {
        accountId,
        kind: 'account',
        fingerprint: JSON.stringify([kind, name]),
      } as const;
      const { requestId } = creations.begin(command, again?.requestId);
      // Made again after a restart, it is still the one account.
      const wish = { kind, name, requestId, until: Date.now() + SAME_WISH_MS };
      await sentAccounts.keep(identity, wish).catch(() => {});
      const body = { requestId, kind, name };
      const send = () => requestSchema('/v1/workspaces', WorkspaceMutationResponse, body);
      const answer = await creations.carryOut(command, {
        send: (_, lost) => askedAgainWhenLost(send, lost),
        async find() {
          const { workspaces } = await readDirectory();
          const made = workspaces.find(
            (one) =>
              one.kind === kind && one.name === name && !known.some(({ id }) => id === one.id),
          );
          return made && { workspaceId: made.id, revision: made.revision };
        },
      });
      await sentAccounts.drop(identity, wish).catch(() => {});
      return answer;
    },

    creationsUnderWay: creations.underWay,
    /** Nothing more is looked for. */
    stop: creations.reset,
  };
}
