import { activeMembershipOf, isActive } from '@/domain/accounts/workspaces/activeParts';
import { workspaceCallCandidates } from '@/domain/accounts/workspaces/workspaceCallCandidates';
import type { CallCandidate } from '@/domain/calls/joining/callCandidate';
import { selectIncomingInvitationTiers } from '@/domain/calls/ringing/invitationTiers';
import type { Account } from '../../../account';
import { activityOf } from '../../workspaces/activities';
import { sharedStateOf } from '../../workspaces/document';
import { type Device, devicesOf } from '../devices/device';
import { type LiveCall, recordOf } from './liveCall';

/** Who can take a call: the owner, or the members of a shared account whose line it is on. */

export type Tiers = { initial: Device[]; fallback: Device[] };

/** How a call's records name a person: "owner", or their membership. */
export function actorOf({ account }: LiveCall, person: Account): { actor: string; name: string } {
  const state = sharedStateOf(account);
  const actor = state ? (activeMembershipOf(state, person.id)?.id ?? person.id) : 'owner';
  return { actor, name: person.name };
}

export function candidatesFor(live: LiveCall): (CallCandidate & { person: Account })[] {
  const { account, sandbox } = live;
  const state = sharedStateOf(account);
  if (!state) {
    const deviceIds = reachableDevices([account]).map(({ id }) => id);
    const reach = { available: deviceIds.length > 0, deviceIds, reachableDeviceIds: deviceIds };
    return [{ ...actorOf(live, account), ...reach, expertise: [], person: account }];
  }
  // A former member may have deleted their account since.
  const personOf = new Map(
    state.memberships
      .filter(isActive)
      .map(({ id, ownerAccountId }) => [id, sandbox.account(ownerAccountId)]),
  );
  const devices = reachableDevices([...personOf.values()]).map(({ id, person }) => ({
    id,
    ownerAccountId: person.id,
    reachable: true,
  }));
  const scope = activityOf(recordOf(live), state);
  return workspaceCallCandidates({ state, scope, devices }).flatMap((candidate) => {
    const person = personOf.get(candidate.actor);
    return person ? [{ ...candidate, person }] : [];
  });
}

export function tiersOf(people: readonly Account[], throughDnd = false): Tiers {
  const devices = [...new Set(people)].flatMap((person) => [...devicesOf(person).values()]);
  const { initial, fallback } = selectIncomingInvitationTiers({
    now: Date.now(),
    candidates: devices.flatMap(({ presence, line }) =>
      presence ? [{ presence, registered: line !== undefined }] : [],
    ),
    excludeActiveDnd: !throughDnd,
    androidPushEnabled: true,
  });
  const among = (ids: string[]) => devices.filter(({ id, line }) => line && ids.includes(id));
  return { initial: among(initial), fallback: among(fallback) };
}

/** Those whose phone is on Do Not Disturb included: whether it holds is decided when it rings. */
export function reachableDevices(people: readonly Account[]): Device[] {
  const { initial, fallback } = tiersOf(people, true);
  return [...initial, ...fallback];
}
