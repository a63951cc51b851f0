/*
 * Turns a stored account and its sync states into what the owner sees. Each resource gets a status
 * first, from support, then permission, then its sync states, and the account's own status is
 * summed up from those. The caller must pass only the states of this account, since neither the
 * account id nor the generation is checked here.
 */
import type {
  GoogleAccount,
  GoogleAccountStatus,
  GoogleAccountView,
  GoogleResourceView,
  GoogleSyncState,
} from './googleAccountRecords';
import { GoogleResource, googleResourceScopes } from './googleResources';

export function googleScopeGranted(
  account: Pick<GoogleAccount, 'scopes'>,
  resource: GoogleResource,
): boolean {
  return account.scopes.includes(googleResourceScopes[resource]);
}

/** The account as its owner sees it, from the account's own sync states. */
export function googleAccountView(
  account: GoogleAccount,
  states: readonly GoogleSyncState[] = [],
  supported: readonly GoogleResource[] = [],
): GoogleAccountView {
  // Owner and subject are taken out by name, so a private field added to the account later would
  // show unless it is taken out here too.
  const { ownerId: _ownerId, subject: _subject, ...shown } = account;
  const resources = GoogleResource.options.map((resource): GoogleResourceView => {
    if (!supported.includes(resource)) return { resource, status: 'not-supported' };
    if (!googleScopeGranted(account, resource)) return { resource, status: 'disabled' };
    return syncedResource(resource, statesOf(resource, states));
  });
  // `status` comes after the spread so that the computed status replaces the stored one.
  return { ...shown, status: accountStatus(account, resources), resources };
}

/** Events without a state of their own are as current as the list of calendars. */
function statesOf(
  resource: GoogleResource,
  states: readonly GoogleSyncState[],
): readonly GoogleSyncState[] {
  const own = states.filter((state) => state.resource === resource);
  if (resource !== 'calendar-events' || own.length > 0) return own;
  // Only a list that is ok stands in for the events. If the list is in backoff, the events get no
  // state and show as syncing, not as an error.
  const list = states.find((state) => state.resource === 'calendar-list' && state.phase === 'ok');
  return list ? [list] : [];
}

function syncedResource(
  resource: GoogleResource,
  states: readonly GoogleSyncState[],
): GoogleResourceView {
  // An absent time becomes an empty array, which `flatMap` drops, while a time of 0 is kept.
  const successes = states.flatMap((state) => state.lastSuccessAt ?? []);
  return {
    resource,
    status: syncStatus(states),
    ...(successes.length > 0 && { lastSuccessAt: Math.min(...successes) }),
  };
}

function syncStatus(states: readonly GoogleSyncState[]): GoogleAccountStatus {
  if (states.some(({ phase }) => phase === 'backoff' || phase === 'reconnect-needed')) {
    return 'error';
  }
  // The length is checked because `every` holds for an empty list, and a resource without states
  // has not synced yet.
  return states.length > 0 && states.every(({ phase }) => phase === 'ok') ? 'ok' : 'syncing';
}

function accountStatus(
  account: GoogleAccount,
  resources: readonly GoogleResourceView[],
): GoogleAccountStatus {
  if (account.status === 'reconnect-needed') return 'reconnect-needed';
  const statuses = resources
    .map(({ status }) => status)
    .filter((status) => status !== 'disabled' && status !== 'not-supported');
  if (statuses.includes('error')) return 'error';
  return statuses.every((status) => status === 'ok') ? 'ok' : 'syncing';
}
