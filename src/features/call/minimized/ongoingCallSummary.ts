/*
 * Reduces an active call to the few values that a way back to it shows. The status and at most one
 * trouble are worked out first, and the summary is then built around them with no state kept
 * between calls. A trouble may carry an action whose kind is handed back to recover, which picks
 * the matching retry. The finished summary is also the sole input of the spoken return label.
 */
import { formatVizezNumber } from '@/domain';
import {
  callClockTiming,
  capitalized,
  displayedCallStatus,
  hasDistinctLineLabel,
  lineIdentity,
  numberEnding,
  type LabelledLine,
} from '@/presentation';
import type { ActiveCall } from '@/voice';

export type RecoveryKind = 'playback' | 'microphone';

/** Something about the call that needs the owner. */
export type CallRecovery = { message: string; action?: { label: string; kind: RecoveryKind } };

/** What a way back to the minimized call shows of it. */
export type OngoingCallSummary = {
  name: string;
  startedAt: number;
  connected: boolean;
  status: string;
  line?: string;
  /**
   * The full identity of the line, where the field above may hold just its label or the ending of
   * its number.
   */
  spokenLine: string;
  muted: boolean;
  recovery?: CallRecovery;
  /** Whose call it is. */
  owner?: string;
};

export type OngoingCallActions = {
  expand(): void;
  mute(): void;
  end(): void;
  recover(kind: RecoveryKind): void;
};

export const END_UNCONFIRMED = 'Call end unconfirmed';
const NO_LINE = 'Line unavailable';

export function ongoingCallSummary(
  call: ActiveCall,
  line: LabelledLine | undefined,
  owner: { account?: string; line?: LabelledLine } | undefined,
): OngoingCallSummary {
  // An unconfirmed end overrides this status below, in both the connected flag and the wording.
  // Otherwise "awaiting-client" becomes "Awaiting client".
  const status = displayedCallStatus(call);
  const recovery = recoveryOf(call);
  return {
    name: callReturnName(call),
    startedAt: callClockTiming(call).startedAt,
    connected: !call.endUnconfirmed && (status === 'connected' || status === 'in-progress'),
    status: call.endUnconfirmed ? END_UNCONFIRMED : capitalized(status.replaceAll('-', ' ')),
    ...(line && { line: hasDistinctLineLabel(line) ? line.label : numberEnding(line.number) }),
    spokenLine: lineIdentity(line),
    muted: call.muted ?? false,
    ...(recovery && { recovery }),
    owner: owner
      ? `${owner.account ?? 'Personal'} · ${owner.line ? lineIdentity(owner.line) : NO_LINE}`
      : NO_LINE,
  };
}

/**
 * One trouble is reported at a time, so the order of these checks is their priority: unconfirmed
 * end, playback, microphone, then a voice error or warning.
 */
function recoveryOf(call: ActiveCall): CallRecovery | undefined {
  if (call.endUnconfirmed) return { message: END_UNCONFIRMED };
  const paused = playbackTrouble(call.voicePlayback);
  if (paused) return { message: paused, action: { label: 'Resume audio', kind: 'playback' } };
  const microphone = call.voiceMediaRecovery;
  // A retry that is already running gets no button; a recovery in another status does.
  if (microphone?.status === 'retrying') return { message: 'Retrying microphone…' };
  if (microphone) {
    return {
      message: microphone.message || 'Microphone needs attention',
      action: { label: 'Retry microphone', kind: 'microphone' },
    };
  }
  // An empty error falls through to the warning, and two empty texts mean that there is no
  // recovery.
  const message = call.voiceError || call.voiceWarning;
  return message ? { message } : undefined;
}

export function playbackTrouble(playback: ActiveCall['voicePlayback']): string | undefined {
  if (playback?.status !== 'blocked' && playback?.status !== 'failed') return undefined;
  return playback.error ?? 'Call audio paused';
}

/**
 * A name that starts with "+" is taken for a bare number and formatted like a missing one.
 */
export function callReturnName({ name, destination }: Pick<ActiveCall, 'name' | 'destination'>) {
  return name.trim() === '' || name.startsWith('+') ? formatVizezNumber(destination) : name;
}

export function returnLabel({ name, owner, spokenLine, recovery }: OngoingCallSummary): string {
  // The owner's wording already names the line, so the spoken line is used only when there is no
  // owner.
  const label = `Return to call with ${name} on ${owner ?? spokenLine}`;
  return recovery ? `${label}. ${recovery.message}` : label;
}
