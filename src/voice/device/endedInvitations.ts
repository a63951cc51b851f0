import { dayMs, type LiveCallRecord } from '@/domain';
import { vizezNativeBinding, type EndedInvitations } from '@/native';
import { ignoreFailure } from '../settlement';

/** An invitation can't ring after its expiry; a day allows for a phone whose clock is wrong. */
const EXPIRY_SLACK_MS = dayMs;

type Calls = readonly LiveCallRecord[];

/** The same list is handed over every second, and is searched only once. */
const searched = new WeakMap<Calls, EndedInvitations['calls']>();

/** Tells the phone which invitations the service has ended, so that it stops ringing for them. */
export function reconcileIncomingVoice(calls: Calls, accountId: string | undefined): void {
  const { module } = vizezNativeBinding();
  if (!accountId || !module.reconcileIncomingVoice) return;
  const ended = searched.get(calls) ?? withEndedInvitations(calls, Date.now() - EXPIRY_SLACK_MS);
  searched.set(calls, ended);
  if (ended.length > 0)
    module.reconcileIncomingVoice({ accountId, calls: ended }).catch(ignoreFailure);
}

function withEndedInvitations(calls: Calls, since: number): EndedInvitations['calls'] {
  const found: EndedInvitations['calls'] = [];
  for (const { id, transport, mediaGeneration, roomInvitationEnds: ends } of calls) {
    if (transport !== 'room' || typeof mediaGeneration !== 'number') continue;
    if (ends?.some(({ expiresAt }) => expiresAt > since))
      found.push({ id, generation: mediaGeneration, endedInvitations: ends });
  }
  return found;
}
