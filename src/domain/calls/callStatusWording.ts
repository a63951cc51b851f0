import type { LiveCallRecord } from './callRecord';

export type CallStatusLine = { text: string; tone: 'assistant' | 'muted' | 'neutral' };

export type CallStatusFacts = {
  /** The stage of the live call screen. */
  stage: string;
  direction: LiveCallRecord['direction'];
  mode: LiveCallRecord['mode'];
  status: string;
  assistantOnCall: boolean;
  /** "contact" for one of the owner's contacts. */
  caller: string;
  /** How the other party is named. */
  them: string;
  muted: boolean;
  /** The running time, in words. */
  elapsed: string;
  /** The length of an ended call, in words. */
  lasted?: string;
  /** The screen shows the reason of the request as a heading already. */
  headed?: boolean;
};

/** The one line that says how a call stands. */
export function callStatusWording(call: CallStatusFacts): CallStatusLine | undefined {
  switch (call.stage) {
    case 'request':
      return { text: requestLine(call), tone: 'assistant' };
    case 'listening':
      return {
        text: `Listening, muted · ${call.them} can't hear you · ${call.elapsed}`,
        tone: 'muted',
      };
    case 'introducing':
      return { text: 'Your assistant is introducing you', tone: 'assistant' };
    case 'ringing':
      return { text: 'Incoming call', tone: 'neutral' };
    case 'dialing':
      return dialingLine(call);
    case 'ended':
      return { text: `Call ended · ${call.lasted ?? call.elapsed}`, tone: 'neutral' };
    case 'live':
      if (call.assistantOnCall) return { text: 'Your assistant is on the call', tone: 'assistant' };
      if (call.muted) return { text: 'Muted', tone: 'muted' };
      return { text: call.elapsed, tone: 'neutral' };
    default:
      return undefined;
  }
}

function requestLine(call: CallStatusFacts): string {
  const { elapsed } = call;
  if (!call.assistantOnCall) return call.headed ? elapsed : `Needs you · ${elapsed}`;
  if (call.direction === 'outgoing') return `Your assistant is on the call · ${elapsed}`;
  return call.caller === 'contact' ? `Assistant answered · ${elapsed}` : `Screening · ${elapsed}`;
}

function dialingLine({ direction, mode, status }: CallStatusFacts): CallStatusLine {
  if (direction === 'incoming') return { text: 'Connecting…', tone: 'neutral' };
  if (mode === 'delegate') return { text: 'Your assistant is calling', tone: 'assistant' };
  return { text: status === 'ringing' ? 'Ringing…' : 'Calling…', tone: 'neutral' };
}

/** What becomes of the call when the owner chooses "Not now". */
export function notNowOutcome(direction: LiveCallRecord['direction'], handled: boolean): string {
  if (direction === 'outgoing') return 'the assistant carries on without you';
  return handled ? 'the assistant handles it' : 'the assistant takes a message';
}

export function requestFootnoteWording(
  listening: boolean,
  direction: LiveCallRecord['direction'],
  handled: boolean,
): string {
  return listening
    ? 'Join: your assistant introduces you, then leaves you together.'
    : `Not now: ${notNowOutcome(direction, handled)}.`;
}
