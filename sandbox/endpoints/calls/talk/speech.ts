/*
 * Speaks turns on a live call by timers, writing them into the transcript and taking their notes.
 * play keeps the wait for the next turn in live.stopTalk, so a new list cancels the rest of the
 * old one. The word timers of say are not kept there, which lets a turn already begun run on.
 */
import { randomUUID } from 'node:crypto';
import { decode } from '@/domain/base/record';
import { CallerIntake, emptyCallerIntake } from '@/domain/calls/intake/callerIntake';
import { missingIntake, submitIntake } from '@/domain/calls/intake/callerIntakeCompletion';
import { recordIntakeField } from '@/domain/calls/intake/callerIntakeFields';
import { upsertTranscriptSegment } from '@/domain/calls/transcript/transcripts';
import { after, change, type LiveCall, recordOf } from '../live/liveCall';
import type { Turn } from './scripts';

/**
 * Whole turns start 2000 ms apart and count as 1500 ms long. Word by word, five words last 1100 ms
 * and the next turn starts after 1600.
 */
const turnMs = 2000;
const wordMs = 220;
const breathMs = 500;

/** Has turns spoken one after another, in place of whatever was going to be said. */
export function play(live: LiveCall, turns: readonly Turn[], then: () => void = () => {}): void {
  live.stopTalk?.();
  const [turn, ...rest] = turns;
  // A silent plan skips the words and their notes, but then still runs, so the call moves on.
  if (!turn || live.plan.silent) return then();
  const { wordByWord } = live.plan;
  const tookMs = say(live, turn, wordByWord);
  live.stopTalk = after(live, wordByWord ? tookMs + breathMs : turnMs, () =>
    play(live, rest, then),
  );
}

/** One turn, which is finished whatever else happens on the call. Gives how long it takes. */
export function say(live: LiveCall, turn: Turn, wordByWord = false): number {
  const words = turn.text.split(' ');
  const lengthMs = wordByWord ? words.length * wordMs : turnMs - breathMs;
  const startedAtMs = Date.now() - recordOf(live).createdAt;
  const segment = { id: randomUUID(), speaker: turn.by, startedAtMs };

  // The segment keeps its id from word to word, so the upsert has one segment to update. Notes
  // wait for the last word.
  function hear(count: number): void {
    const whole = count === words.length;
    const text = words.slice(0, count).join(' ');
    const heard = { ...segment, text, ...(whole && { endedAtMs: startedAtMs + lengthMs }) };
    const call = recordOf(live);
    if (call.capture) change(live, upsertTranscriptSegment(call, heard));
    if (whole) takeNotes(live, turn);
    else after(live, wordMs, () => hear(count + 1));
  }

  hear(wordByWord ? 1 : words.length);
  return lengthMs;
}

function takeNotes(live: LiveCall, turn: Turn): void {
  live.gist = turn.gist ?? live.gist;
  const call = recordOf(live);
  const now = Date.now();
  let intake = decode(CallerIntake, call.intake) ?? emptyCallerIntake(now);
  // A submitted intake is closed, though the gist above still changes.
  if (!turn.intake || intake.status === 'submitted') return;
  for (const [field, value] of Object.entries(turn.intake)) {
    const callerNumber = call.destination;
    intake = recordIntakeField({ intake, field, value, declined: false, callerNumber, now });
  }
  change(live, { intake: missingIntake(intake).length === 0 ? submitIntake(intake, now) : intake });
}
