/*
 * Turns a call into the short words shown for it: a title, a status, a duration, a preview
 * sentence and an attention flag. callPresentation gathers these and leans on callStatusText for
 * the status, which also serves as the last resort for the preview. A dropped call is recognised
 * first in both functions, so its title and its shortened duration agree with each other.
 */
import {
  assistantOutcomeDetail,
  assistantOwnerTransferFailed,
  hasCallError,
} from '../calls/assistantActivity';
import { assistantIsActive } from '../calls/assistantRole';
import { attentionCallStatuses, callIsLive } from '../calls/callStatus';
import { callDrop, droppedCallSeconds, droppedCallTitle } from '../calls/droppedCalls';
import type { PresentedCall } from '../calls/presentedCall';
import { recordingAvailable } from '../recording/playback';
import { callDuration } from '../words/durations';

export type CallPresentation = {
  title: string;
  status: string;
  duration?: string;
  recordingAvailable: boolean;
  preview: string;
  attention: boolean;
};

export const ASSISTANT_ON_CALL = 'Assistant on the call now';
export const NEEDS_CHECKING = 'Call status needs checking';

export const callStatusWords: Readonly<Partial<Record<string, string>>> = {
  missed: 'Missed call',
  'no-answer': 'No answer',
  busy: 'Line busy',
  failed: 'Call failed',
  uncertain: NEEDS_CHECKING,
  dispatching: 'Starting call',
  'awaiting-client': 'Waiting to connect',
  queued: 'Starting call',
  initiated: 'Starting call',
  connecting: 'Connecting call',
  ringing: 'Ringing',
  connected: 'Call in progress',
  active: 'Call in progress',
  'in-progress': 'Call in progress',
  bridging: 'Call in progress',
  answered: 'Call in progress',
  screening: 'Assistant screening call',
  canceled: 'Canceled call',
  cancelled: 'Canceled call',
};

/**
 * The order of the checks is the rule here: a drop outranks doubt, doubt outranks the assistant
 * being on the line, and the table comes after that. A status missing from the table reads 'Call
 * failed' if the call has an error, otherwise 'Call ended' or 'Call update'.
 */
export function callStatusText(call: PresentedCall): string {
  const drop = callDrop(call);
  if (drop) return droppedCallTitle(drop);
  if (call.unverified) return NEEDS_CHECKING;
  if (callIsLive(call.status) && assistantIsActive(call)) return ASSISTANT_ON_CALL;
  const words = callStatusWords[call.status];
  if (words) return words;
  if (call.error) return 'Call failed';
  return call.status === 'completed' ? 'Call ended' : 'Call update';
}

export function callTitle({ assistant, incoming }: PresentedCall): string {
  if (assistant) return 'Assistant call';
  return incoming ? 'Incoming call' : 'Outgoing call';
}

export function callPresentation(call: PresentedCall, openedAt = Date.now()): CallPresentation {
  const drop = callDrop(call);
  const status = callStatusText(call);
  // A failed transfer to the owner is explained by the assistant's outcome, which then replaces
  // call.error. The preview below prefers this text to the summary, except for an uncertain call,
  // where the status wording wins.
  const told = assistantOwnerTransferFailed(call) ? assistantOutcomeDetail(call) : call.error;
  return {
    title: callTitle(call),
    status,
    duration: callDuration(drop ? droppedCallSeconds(call, drop) : call.durationSeconds),
    recordingAvailable: recordingAvailable(call, openedAt),
    preview: call.status === 'uncertain' ? status : told || call.summary.trim() || status,
    attention: hasCallError(call) || attentionCallStatuses.has(call.status),
  };
}
