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
import { sentAccounts } from '../keys/sentCommands';
import { accountWorkspaceIdentity } from '../storage/accountWorkspaceIdentity';

const SAME_WISH_MS = 24 * 3_600_000;

/** A client invites by number or address; only the service knows whose account that is. */
export type SharedAccountCommand = Exclude<WorkspaceCommand, { type: 'invite' }> | RecipientInvite;

/** The account is not, or no longer, the user's. */
export function workspaceAccessDenied(error: unknown): boolean {
  const status = failureStatus(error);
  return status === 403 || status === 404;
}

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
  let pending: { fingerprint: string; body: { requestId: string } } | undefined;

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

    async create(kind: WorkspaceKind, name: string) {
      const identity = await accountWorkspaceIdentity({ accountId });
      const sent = await sentAccounts.read(identity).catch(() => []);
      const again = sent.find((one) => one.kind === kind && one.name === name);
      const { body, complete } = begin([kind, name], {
        kind,
        name,
        ...(again && { requestId: again.requestId }),
      });
      const wish = { kind, name, requestId: body.requestId, until: Date.now() + SAME_WISH_MS };
      // Made again after a restart, it is still the one account.
      await sentAccounts.keep(identity, wish).catch(() => {});
      const send = () => requestSchema('/v1/workspaces', WorkspaceMutationResponse, body);
      const answer = await askedAgainWhenLost(send);
      complete();
      await sentAccounts.drop(identity, wish).catch(() => {});
      return answer;
    },
  };
}
