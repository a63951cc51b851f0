/*
 * Works out which shared account the device's current leg belongs to. The accounts are read side
 * by side, the first match wins and the remaining reads are aborted. Because reading takes time, a
 * match counts only if the device is still on the same leg afterwards.
 */
import type { AccountSummary } from '@/data';
import type { WorkspaceDirectoryView } from '@/domain';
import { legIsOver, type VoiceState } from '@/native';
import { accountNames, workspaceContactsForDisplay } from '@/presentation';
import { activeCallOwner, matchAuthoritativeVoiceCall, readVoiceStateSnapshot } from '@/voice';
import { readSharedWorkspace } from '../source/sharedReads';
import { sharedCallOnLeg, type SharedActiveCall } from './sharedActiveCall';

/** A leg doesn't say whose call it carries, so every shared account is asked. Never fails. */
export async function findSharedActive(
  state: VoiceState,
  directory: WorkspaceDirectoryView,
): Promise<SharedActiveCall | undefined> {
  const search = new AbortController();
  const accounts = directory.workspaces.filter(({ kind }) => kind !== 'personal');
  const found = await firstFound(accounts.map((one) => findIn(one, state, search.signal)));
  // The result is settled by now, so reads that fail through the abort can't change it.
  search.abort();
  return found;
}

/** A search that fails has found nothing. */
export function firstFound<Found>(
  searches: readonly Promise<Found | undefined>[],
): Promise<Found | undefined> {
  // The first resolve counts and later ones do nothing. If one search rejects, one gives undefined
  // and a third finds a call, the call is the result; undefined comes only after all have settled.
  return new Promise((resolve) => {
    const reporting = searches.map((search) => search.then((found) => found && resolve(found)));
    void Promise.allSettled(reporting).then(() => resolve(undefined));
  });
}

async function findIn(account: AccountSummary, leg: VoiceState, signal: AbortSignal) {
  const snapshot = await readSharedWorkspace(account.id, signal);
  const { calls, membershipId, ringInvitations } = snapshot;
  // An invitation decides the call by itself: if its call isn't in the list, no looser match is
  // tried.
  const invitation = ringInvitations?.find((one) => one.invitationId === leg.invitationId);
  const call = invitation
    ? calls.find(({ id }) => id === invitation.callId)
    : matchAuthoritativeVoiceCall(calls, leg);
  if (!call || !membershipId) return undefined;

  // Read without telling the followers: they would begin this search again.
  const state = await readVoiceStateSnapshot();
  const isSameLeg = state.sid === leg.sid && state.invitationId === leg.invitationId;
  if (!isSameLeg || legIsOver(state.status)) return undefined;
  const contacts = workspaceContactsForDisplay(snapshot.contacts);
  const names = accountNames({ ...snapshot, contacts });
  const owner = activeCallOwner(account.name, call.lineId, { ...snapshot, names }, account.id);
  return sharedCallOnLeg({ workspaceId: account.id, membershipId, owner }, { call, state });
}
