/*
 * Makes the sample call for each stage of a preview. One complete in-progress call is the base,
 * and a stage is a function that returns just the fields it changes, given the persona and the
 * current time. Some stages lay the persona's call over their own defaults, others ignore it and
 * keep the base's name and number. Since later spreads win, the order of the spreads decides
 * whether stage or persona has the last word.
 */
import type { CallAssistance, CallJoinRequest } from '@/domain';
import type { ActiveCall, AudioEndpoint } from '@/native';
import { sampleIntake, sampleTurns, type Persona, type Said } from './samplePersonas';

type Stage = (persona: Persona, now: number) => Partial<ActiveCall>;

/**
 * Twelve minutes and four seconds, the age of the plain sample.
 */
const SAMPLE_AGE_MS = 724_000;

const earpiece: AudioEndpoint = { id: 'earpiece', name: 'Vuvov', type: 'earpiece' };
const speaker: AudioEndpoint = { id: 'speaker', name: 'Speaker', type: 'speaker' };
const headset: AudioEndpoint = { id: 'headset', name: 'Studio headset', type: 'bluetooth' };

/**
 * The base leaves the last of these turns open, as if it were still being spoken.
 */
const smallTalk: Said[] = [
  ['remote', 'I’ve got both covers in front of me. The green one prints much better.'],
  ['owner', 'Then let’s take the green. Can they still start on Monday?'],
  ['remote', 'If I tell them within the hour, yes'],
];

/** The call of a stage; the plain sample for a stage that has none of its own. */
export function sampleCall(stage: string, persona: Persona, now: number): ActiveCall {
  // The stage name can come from a link, so only the table's own keys count: "constructor" would
  // otherwise find something inherited from Object. For an unknown name the spread is of false and
  // adds nothing.
  return {
    id: 'qa-call',
    lineId: 'work',
    name: 'Nora Castellan',
    destination: '+14155550134',
    direction: 'outgoing',
    mode: 'direct',
    status: 'in-progress',
    createdAt: now - SAMPLE_AGE_MS,
    durationSeconds: 0,
    maxDurationSeconds: 3600,
    capture: true,
    recordAudio: true,
    audioRetention: 'after-review',
    summary: '',
    transcript: '',
    transcriptSegments: sampleTurns(smallTalk, true),
    voiceStatus: 'connected',
    voiceAudio: { current: earpiece, endpoints: [earpiece, speaker] },
    muted: false,
    ...(Object.hasOwn(stages, stage) && stages[stage]?.(persona, now)),
  };
}

const assistantOn = { assistantJoined: true, assistantStatus: 'active' } as const;

function assisted(phase: CallAssistance['phase'], status: CallJoinRequest['status']): Stage {
  return ({ call, reason }, now) => {
    const times = { createdAt: now - SAMPLE_AGE_MS, until: now + 3_600_000 };
    const request = { id: 'qa-request', actor: 'owner', name: 'You', reason, status, ...times };
    // The persona's call comes after the defaults, so the task persona turns this into an outgoing
    // call with its own start. The assistance comes last, and no persona can replace it.
    return {
      direction: 'incoming',
      mode: 'delegate',
      createdAt: now - 52_000,
      recordAudio: false,
      ...assistantOn,
      ...call,
      assistance: { callId: 'qa-call', revision: 3, phase, requests: [request] },
    };
  };
}

/**
 * Starts twelve seconds before the persona's call does: 60 seconds ago for the known persona, and
 * 52 + 12 = 64 for the default one, which has no start of its own.
 */
const listening: Stage = (persona, now) => ({
  ...assisted('listening', 'listening')(persona, now),
  createdAt: (persona.call.createdAt ?? now - 52_000) - 12_000,
});

/**
 * The owner has taken over, so mode and assistant are set after the persona's fields and override
 * them. An incoming call always has an intake here: the persona's own, or else the one told below.
 * An outgoing call gets none added.
 */
const joined: Stage = (persona, now) => {
  const call = assisted('human', 'active')(persona, now);
  const told = sampleIntake({
    organization: 'Halden Press',
    details: 'Two covers to choose from',
    deadline: 'Today at four',
  });
  return {
    ...call,
    mode: 'direct',
    participation: 'owner_active',
    assistantJoined: false,
    assistantStatus: 'off',
    ...(call.direction !== 'outgoing' && { intake: call.intake ?? told }),
  };
};

/**
 * Three turns of small talk and one of the assistant, 75 times over, make 300 turns. At nine
 * seconds each that is 45 minutes, which is why the call starts that long ago.
 */
const longTranscript: Stage = (_persona, now) => {
  const round: Said[] = [...smallTalk, ['assistant', 'Noted: the green cover, from Monday.']];
  const said = Array.from({ length: 75 }, () => round).flat();
  return { createdAt: now - 45 * 60_000, transcriptSegments: sampleTurns(said, true) };
};

/**
 * Needed to empty the transcript, as the base already has turns in it.
 */
const noTurns = { transcriptSegments: [] };
const ringing: Stage = () => ({ ...noTurns, direction: 'incoming', voiceStatus: 'incoming' });

/**
 * Shared by both unconfirmed ends, which add only the voice status that tells them apart.
 */
const unconfirmed = {
  ...noTurns,
  status: 'awaiting-client',
  endUnconfirmed: true,
  capture: false,
  recordAudio: false,
};

/**
 * The trim takes off the space left after the last repeat.
 */
const often = (sentence: string, times = 12) => `${sentence} `.repeat(times).trim();

const stages: Record<string, Stage> = {
  'connected-speaker': () => ({ voiceAudio: { current: speaker, endpoints: [earpiece, speaker] } }),
  'connected-muted': () => ({ muted: true }),
  'connected-audio': () => ({
    voiceAudio: { current: headset, endpoints: [earpiece, speaker, headset] },
  }),
  // The voice status has to be set again here, or the base's "connected" would show through.
  request: (persona, now) => ({
    ...assisted('inviting', 'offered')(persona, now),
    voiceStatus: 'incoming',
  }),
  listening,
  introducing: assisted('introducing', 'introducing'),
  joined,
  incoming: ringing,
  ringing,
  connecting: () => ({ ...noTurns, voiceStatus: 'connecting', status: 'ringing' }),
  dialing: () => ({ ...noTurns, voiceStatus: 'connecting' }),
  // The persona's call goes first so that it can't undo the ended status.
  ended: ({ call }) => ({ ...call, status: 'completed', voiceStatus: 'ended' }),
  // Changes nothing but the assistant's flags; the small talk of the base stays.
  assisted: () => assistantOn,
  'assisted-sheet': () => assistantOn,
  'transcript-long': longTranscript,
  'transcript-open': longTranscript,
  'end-unconfirmed': () => ({ ...unconfirmed, voiceStatus: 'ringing' }),
  'end-unconfirmed-live': () => ({ ...unconfirmed, voiceStatus: 'reconnecting' }),
  'caption-overflow': () => ({
    ...noTurns,
    transcript: `${'Caller: This line was said earlier.\n'.repeat(80)}Caller: This is the latest line.`,
  }),
  'structured-caption-overflow': () => ({
    transcriptSegments: sampleTurns([
      ['remote', 'A short turn, long ago.'],
      ['owner', often('A recent turn that takes its time.', 6)],
      ['remote', `${often('The latest turn goes on and on.', 30)} These are its last words.`],
    ]),
  }),
  'recovery-overflow': () => ({
    voiceWarning: often('The connection is weak.'),
    voicePlayback: { status: 'blocked', error: often('The call’s audio was paused.') },
    voiceMediaRecovery: { status: 'required', message: often('The microphone was taken away.') },
  }),
};
