/*
 * Reduces a call, its invitation and the state of this device's leg to one stage, which the status
 * line then puts into words. The checks run from the strongest fact to the weakest and the first
 * match wins, so their order is part of the result.
 */
import { type CallStatusLine, callStatusWording, type LiveCallRecord } from '@/domain';
import { legHasEnded, type VoiceStatus } from '@/native';
import { assistantOnCall } from '../calls/assistantRole';
import { callHasEnded } from '../calls/callStatus';
import { speakerInSentence } from '../callers/callerNames';
import { callRequest, openRequest } from './callRequest';
import { initialMediaStatus, legIsUp } from './deviceCall';

export type CallStage =
  | 'ringing'
  | 'request'
  | 'listening'
  | 'introducing'
  | 'dialing'
  | 'live'
  | 'ended';

export function callStage(
  call: LiveCallRecord,
  actor: string,
  voiceStatus?: VoiceStatus,
  voiceConnectedAt?: number,
): CallStage {
  if (callHasEnded(call.status) || (voiceStatus && legHasEnded(voiceStatus))) return 'ended';
  // A leg that has never connected outranks an open invitation, so the stage stays `dialing` until
  // it does.
  if (initialMediaStatus(voiceStatus, voiceConnectedAt)) return 'dialing';
  const ownerActive = call.participation === 'owner_active';
  if (call.transport === 'room' && legIsUp(voiceStatus)) {
    // The device is in the room before the other side has answered.
    const waiting = call.direction === 'outgoing' && call.status !== 'in-progress' && !ownerActive;
    return waiting ? 'dialing' : 'live';
  }
  // Read before `callRequest`, which also answers for these two statuses and would turn both into
  // `request`.
  const invited = openRequest(call, actor)?.status;
  if (invited === 'introducing' || invited === 'listening') return invited;
  // Must precede the check for `incoming`: a ring with the assistant on the call is a request, not
  // a plain ring.
  if (callRequest(call, actor, voiceStatus)) return 'request';
  if (voiceStatus === 'incoming') return 'ringing';
  return legIsUp(voiceStatus) || ownerActive ? 'live' : 'dialing';
}

export function callStatusLine(
  stage: CallStage,
  call: LiveCallRecord,
  remoteName: string,
  elapsed: string,
  { caller = 'contact', muted = false }: { caller?: 'contact' | 'unknown'; muted?: boolean } = {},
): CallStatusLine | undefined {
  return callStatusWording({
    stage,
    direction: call.direction,
    mode: call.mode,
    status: call.status,
    assistantOnCall: assistantOnCall(call),
    caller,
    them: speakerInSentence(remoteName),
    muted,
    elapsed,
  });
}
