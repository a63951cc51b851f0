import type { SyncedCall } from '@/domain';
import { assistantIsActive, callIsLive, ownerParticipations, perObject } from '@/presentation';

const CAPTION_LINES = 3;

type Phone = { connected: boolean; activeCall: unknown; calls: readonly SyncedCall[] };

/** A call that the owner can follow here while another device, or the assistant, is on it. */
export function observableOwnerCall(call: SyncedCall): boolean {
  return (
    call.transport === 'room' &&
    callIsLive(call.status) &&
    (Boolean(call.ownerAudio) || assistantIsActive(call))
  );
}

// Every section asks at each change of the phone; the calls are searched once for all of them.
const observableIn = perObject((calls: readonly SyncedCall[]) => calls.filter(observableOwnerCall));

export function observedOwnerCalls({ connected, activeCall, calls }: Phone) {
  return connected && !activeCall ? observableIn(calls) : [];
}

export function hasObservedOwnerCalls(phone: Phone): boolean {
  return observedOwnerCalls(phone).length > 0;
}

/**
 * Where somebody talks on the call themselves. One who has left it to the assistant may still be named
 * there; a direct call names no participation.
 */
export function ownerHeard({ ownerAudio, participation }: SyncedCall) {
  const talks = participation === undefined || ownerParticipations.has(participation);
  return talks ? ownerAudio : undefined;
}

/** The other member of a shared account who talks on the call; not each has given a name. */
export function memberHeard(call: SyncedCall): string | undefined {
  const heard = ownerHeard(call);
  return heard?.kind === 'member' ? heard.label || 'Member' : undefined;
}

export function ownerAudioLabel(call: SyncedCall): string {
  const heard = ownerHeard(call);
  if (!heard) {
    return assistantIsActive(call) ? 'Your assistant is on the call' : 'Call in progress';
  }
  const member = memberHeard(call);
  if (member) return `${member} is on the call`;
  const { kind, label, movingTo } = heard;
  return kind === 'device' && movingTo ? `On ${label} · Moving to ${movingTo}…` : `On ${label}`;
}

export function observedCaptionText({ transcriptSegments, transcript }: SyncedCall): string {
  const lines = transcriptSegments?.length
    ? transcriptSegments.slice(-CAPTION_LINES).map(({ text }) => text)
    : transcript.split('\n').slice(-CAPTION_LINES);
  return lines.join('\n');
}
