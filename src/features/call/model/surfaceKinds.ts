import type { CallStage } from '@/presentation';
import type { CallView } from './callView';

export type CallDockKind = 'ring' | 'request' | 'live' | 'end' | 'ended';

/**
 * "summary": the latest words of each side on one card. "recent": as many of the last turns as fit.
 * "latest": the last two, cut. "turns": the whole transcript.
 */
export type CallBodyKind = 'keypad' | 'summary' | 'recent' | 'latest' | 'turns' | 'none';

const docks: Record<CallStage, CallDockKind> = {
  ringing: 'ring',
  request: 'request',
  listening: 'request',
  live: 'live',
  introducing: 'live',
  dialing: 'live',
  ended: 'end',
};

/** `beat`: the call went well, and its end is marked with a check. */
export function dockFor(stage: CallStage, { beat }: { beat: boolean }): CallDockKind {
  return stage === 'ended' && beat ? 'ended' : docks[stage];
}

/** The assistant has the call, and the owner may step in. */
export const isRequestStage = (stage: CallStage) => docks[stage] === 'request';

export type BodyInputs = {
  stage: CallStage;
  keypad: boolean;
  /** The owner asked for the whole transcript. */
  expanded: boolean;
  tight: boolean;
  /** The assistant or the other side has said something. */
  hasSummary: boolean;
  /** The call keeps a transcript, and the owner hasn't hidden it. */
  transcriptShown: boolean;
  fitsTurns: boolean;
  transcriptHidden: boolean;
};

export function bodyFor(inputs: BodyInputs): CallBodyKind {
  const { stage, expanded, fitsTurns } = inputs;
  if (stage === 'live') return liveBody(inputs);
  if (inputs.transcriptHidden && (isRequestStage(stage) || stage === 'introducing')) return 'none';
  if (expanded) return 'turns';
  if (stage === 'request') {
    if (!inputs.hasSummary) return 'none';
    return fitsTurns ? 'recent' : 'summary';
  }
  return fitsTurns && (stage === 'listening' || stage === 'ended') ? 'recent' : 'turns';
}

function liveBody({ keypad, transcriptShown, expanded, fitsTurns, tight }: BodyInputs) {
  if (keypad) return 'keypad';
  if (!transcriptShown) return 'none';
  if (expanded) return 'turns';
  if (fitsTurns) return 'recent';
  return tight ? 'latest' : 'turns';
}

/** With nothing said and an end that is in doubt, the room goes to the notices. */
export function compactRecoveryPanel({ endUnconfirmed, turns }: CallView): boolean {
  return endUnconfirmed === true && turns.length === 0;
}
