import type { VoiceState, VoiceStatus } from '../contract/voiceState';
import { legHasEnded } from '../voiceStateRules';
import {
  terminalStore,
  type Conversation,
  type ConversationEnd,
  type TerminalStore,
} from './library';

const voiceStatuses = new Map<string, VoiceStatus>([
  ['connected', 'connected'],
  ['connecting', 'connecting'],
  ['reconnecting', 'reconnecting'],
  ['ringing', 'incoming'],
  ['dialing', 'connecting'],
  ['previewing', 'connecting'],
  ['held', 'connected'],
]);

/** Lays what Android knows of the system call over the module's own state. */
export function conversationVoiceState(
  state: VoiceState,
  conversations: readonly Conversation[],
  terminals: TerminalStore = terminalStore,
): VoiceState {
  const { systemCallId } = state;
  const listed = conversations.find(({ id }) => id === systemCallId);
  if (listed) {
    const seen = withConnection(state, listed.isMuted, listed.connectedAt);
    if (listed.status === 'ended') return endedBy(seen, listed.ended);
    return { ...seen, status: liveStatus(listed, state), held: listed.status === 'held' };
  }
  const terminal = systemCallId === undefined ? undefined : terminals.get(systemCallId);
  if (terminal)
    return endedBy(withConnection(state, terminal.muted, terminal.connectedAt), terminal.ended);
  return legHasEnded(state.status) ? tornDown(state) : state;
}

/**
 * Whether somebody has hung up on the system call, whatever the phone is doing by now. Android says
 * how a call ended only once it has let go of it: until then, the module's own status tells a failure.
 */
export function wasHungUp(
  systemCallId: string,
  status: VoiceStatus | undefined,
  conversations: readonly Conversation[],
  terminals: TerminalStore = terminalStore,
): boolean {
  const listed = conversations.find(({ id }) => id === systemCallId);
  if (listed?.status === 'ending') return status !== 'failed';
  const end = listed?.status === 'ended' ? listed.ended : terminals.get(systemCallId)?.ended;
  return end !== undefined && end.reason !== 'failed';
}

/** A status that we don't know may well be a call, so it is "unknown" and not "idle". */
function liveStatus({ status }: Conversation, state: VoiceState): VoiceStatus {
  if (status === 'ending') return state.status === 'failed' ? 'failed' : 'ended';
  if (status === 'connected' && state.status === 'reconnecting') return 'reconnecting';
  return voiceStatuses.get(status) ?? 'unknown';
}

function withConnection(state: VoiceState, muted: boolean, since = ''): VoiceState {
  const connectedAt = Date.parse(since);
  return { ...state, muted, ...(connectedAt > 0 && { connectedAt }) };
}

function endedBy(state: VoiceState, end: ConversationEnd | undefined): VoiceState {
  return { ...tornDown(state, end), status: end?.reason === 'failed' ? 'failed' : 'ended' };
}

/** The system call goes with the leg, unless Android failed to end it: then the owner has to. */
function tornDown(state: VoiceState, end?: ConversationEnd): VoiceState {
  const remains =
    (state.hasSystemCall && state.teardownError) ||
    (end?.reason === 'failed' && end.failure?.platformCallRemaining);
  const silent = { audioReady: false, held: false };
  if (remains) {
    const teardownError = "Android didn't end the call. End it here.";
    return { ...state, ...silent, hasSystemCall: true, teardownError };
  }
  const { systemCallId, teardownError, ...rest } = state;
  return { ...rest, ...silent, hasSystemCall: false };
}
