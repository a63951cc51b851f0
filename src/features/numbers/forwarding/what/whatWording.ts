/*
 * Holds the texts of the step that picks line, carrier, scope and ring time. The functions build
 * sentences from a few flags and keep no state, and whoTakesOver gives the notes on carrier and
 * ring time the same ending.
 */
import type { ForwardingScope } from '@/domain';
import type { ForwardingPlatform } from '../kit/look';

export const lineCard = {
  eyebrow: 'Calls forward to',
  detail: 'Your Zandle line. Callers keep dialing your number.',
};

export const carrierQuestion = 'Which carrier is this?';

/**
 * Starts in lower case because it is placed after "then" in a sentence.
 */
const whoTakesOver = (assistantAnswers: boolean) =>
  assistantAnswers ? 'your assistant answers' : 'the call rings in Zandle';

export const verizonNotes = (carrier: string, assistantAnswers: boolean) => [
  `${carrier} can’t forward calls while your phone is off or has no signal. Those still go to your carrier voicemail.`,
  `${carrier} rings your phone 3 to 6 times, then ${whoTakesOver(assistantAnswers)}.`,
];

/**
 * The Record type makes a new scope fail to compile until it has a title here.
 */
export const scopeTitles: Record<ForwardingScope, string> = {
  missed: 'Calls you miss',
  every: 'Every call',
};

export type ScopeOption = {
  value: ForwardingScope;
  title: string;
  detail: string;
  recommended: boolean;
};

export function missedCallsDetail(_platform: ForwardingPlatform, unreachable: boolean): string {
  return unreachable
    ? 'Unanswered, declined or busy, and phone off or no signal'
    : 'Unanswered, declined or busy';
}

/**
 * The order of this array is the order on screen.
 */
export function scopeOptions(platform: ForwardingPlatform, unreachable: boolean): ScopeOption[] {
  return [
    {
      value: 'missed',
      title: scopeTitles.missed,
      detail: missedCallsDetail(platform, unreachable),
      recommended: true,
    },
    {
      value: 'every',
      title: scopeTitles.every,
      detail: 'Zandle answers every call; your phone won’t ring',
      recommended: false,
    },
  ];
}

type Ring = { stepper: boolean; seconds: number; carrier: string };

/**
 * With a stepper, 20 seconds and an assistant, this gives "Your phone rings for 20 seconds, then
 * your assistant answers. Callers never wait twice." Without a stepper the seconds are left out
 * and the carrier is named instead.
 */
export function ringTimeNote(ring: Ring, assistantAnswers: boolean): string {
  const first = ring.stepper
    ? `Your phone rings for ${ring.seconds} seconds`
    : `${ring.carrier} sets the ring time`;
  const note = `${first}, then ${whoTakesOver(assistantAnswers)}.`;
  return assistantAnswers ? `${note} Callers never wait twice.` : note;
}
