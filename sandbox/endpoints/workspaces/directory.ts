/*
 * Serves the directory of shared workspaces: two reads and two changes, each handed to a domain
 * function with a store over the sandbox's accounts, the id of the actor and the current time. The
 * handlers decide nothing themselves, so a rule about roles or revisions belongs in those
 * functions.
 */
import {
  listWorkspaceDirectory,
  workspaceOverview,
} from '@/domain/accounts/workspaces/workspaceDirectory';
import {
  createWorkspaceInDirectory,
  mutateWorkspaceInDirectory,
} from '@/domain/accounts/workspaces/workspaceDirectoryChanges';
import { get, post } from '../../endpoint';
import { workspaceStore } from './store';

export const workspaceDirectoryEndpoints = [
  get('/v1/workspaces', ({ actor, sandbox }) =>
    listWorkspaceDirectory(workspaceStore(sandbox), actor.id, Date.now()),
  ),
  get('/v1/workspaces/:id', ({ actor, sandbox, params }) =>
    workspaceOverview(workspaceStore(sandbox), actor.id, params.id ?? '', Date.now()),
  ),
  post('/v1/workspaces', ({ actor, sandbox, body }) =>
    createWorkspaceInDirectory(workspaceStore(sandbox), actor.id, body, Date.now()),
  ),
  post('/v1/workspaces/:id/commands', ({ actor, sandbox, params, body }) =>
    mutateWorkspaceInDirectory(
      workspaceStore(sandbox),
      actor.id,
      params.id ?? '',
      body,
      Date.now(),
    ),
  ),
];
