import { isEmergencyNumber, isSystemDialerNumber, numberText, type SyncedCall } from '@/domain';

export const OFFLINE_MESSAGE = 'Connect to place a call.';
export const NO_VOICE_LINE_MESSAGE = 'Choose a line that can call.';
export const NO_NUMBER_MESSAGE = 'Add a number to place calls.';
export const EMERGENCY_MESSAGE = 'Use Vuvov for emergency calls';

export type DialAvailability = {
  activeCall: boolean;
  endUnconfirmed: boolean;
  connected: boolean;
  line: { voice: boolean } | undefined;
  /** Those that the account has, chosen or not. */
  lines: readonly { voice: boolean }[];
};

export const noVoiceMessage = (lines: DialAvailability['lines']): string =>
  lines.some(({ voice }) => voice) ? NO_VOICE_LINE_MESSAGE : NO_NUMBER_MESSAGE;

/** Why no call can be placed now. Empty when one can. */
export function availabilityMessage(availability: DialAvailability): string {
  if (availability.endUnconfirmed) return 'Call end not confirmed. New calls are unavailable.';
  if (availability.activeCall) return 'Return to your call to send tones.';
  if (!availability.connected) return OFFLINE_MESSAGE;
  return availability.line?.voice ? '' : noVoiceMessage(availability.lines);
}

type DialledCall = Pick<SyncedCall, 'direction' | 'lineId' | 'createdAt' | 'destination'>;

/** The newest outgoing call of each line. Of two equally new ones, the first in the list. */
export function lastDialledByLine(calls: readonly DialledCall[]): ReadonlyMap<string, DialledCall> {
  const newest = new Map<string, DialledCall>();
  for (const call of calls) {
    if (call.direction !== 'outgoing') continue;
    const kept = newest.get(call.lineId);
    if (!kept || call.createdAt > kept.createdAt) newest.set(call.lineId, call);
  }
  return newest;
}

/** What Call calls. Nobody in need clears an old number first, or even sees it. */
export const textToCall = ({ destination, pressed }: { destination: string; pressed: string }) =>
  isEmergencyNumber(pressed) ? pressed : destination;

/** What the hint of the call key says of a number that the phone itself has to call. */
const systemDialerHints = {
  emergency: 'Opens Vuvov to make this emergency call.',
  short: 'Opens Vuvov to make this call.',
};

/** "short" and "emergency" numbers are called by the phone itself. */
type Caller = 'none' | 'service' | keyof typeof systemDialerHints;

/** Who would make the call to what is typed. */
export function whoCalls(destination: string): Caller {
  if (isEmergencyNumber(destination)) return 'emergency';
  if (isSystemDialerNumber(destination)) return 'short';
  return destination ? 'service' : 'none';
}

type CallKeyFacts = {
  busy: boolean;
  unavailable: string;
  caller: Caller;
  lastDialled: string;
};

/** A number that the phone itself calls needs no connection, no line and no free phone. */
export function callKeyState({ busy, unavailable, caller, lastDialled }: CallKeyFacts) {
  if (caller === 'emergency' || caller === 'short') {
    return { off: false, busy: false, lastDialled, hint: systemDialerHints[caller] };
  }
  const recalls = caller === 'none' && lastDialled !== '';
  return {
    off: busy || unavailable !== '' || !(caller === 'service' || recalls),
    busy,
    lastDialled,
    hint: recalls ? 'Shows the last number you called on this line.' : undefined,
  };
}

/** What of a pasted text could have been typed on the keys. */
export function dialableText(text: string): string {
  const keys = numberText(text).replace(/[^0-9*#+]/g, '');
  return (keys.startsWith('+') ? '+' : '') + keys.replaceAll('+', '');
}
