import { clamp } from '@/domain';
import type { TranscriptTurn, TurnSpeaker } from './transcriptTurn';

/** One bar of the live waveform. Its level runs from 0 to 1. */
export type SpeakerBar = { level: number; speaker: TurnSpeaker };

const silence: SpeakerBar = { level: 0.08, speaker: 'them' };

/** For a turn that doesn't say when it ended. */
const WORD_MS = 380;
const SILENT_BAR_MS = 600;
const MOST_SILENT_BARS = 4;

/** The last `count` bars of the call, oldest first. No audio is at hand, so words stand in for it. */
export function speakerTimeline(turns: readonly TranscriptTurn[], count: number): SpeakerBar[] {
  let bars: SpeakerBar[] = [];
  let nextStartMs: number | undefined;
  for (let place = turns.length - 1; place >= 0 && bars.length < count; place -= 1) {
    const turn = turns[place]!;
    if (turn.startMs === undefined) continue;
    const endMs = turn.endMs ?? turn.startMs + WORD_MS * Math.max(wordsOf(turn.text).length, 1);
    const pause = nextStartMs === undefined ? [] : pauseBars(nextStartMs - endMs);
    bars = [...wordBars(turn), ...pause, ...bars];
    nextStartMs = turn.startMs;
  }
  if (nextStartMs === undefined) return [];
  return [...silentBars(count - bars.length), ...bars.slice(-count)];
}

/** A longer word stands higher, and a sentence ends in silence. */
export function wordBars({
  text,
  speaker,
}: Pick<TranscriptTurn, 'text' | 'speaker'>): SpeakerBar[] {
  return wordsOf(text).flatMap((word) => {
    const letters = word.match(/[\p{L}\p{N}]/gu)?.length ?? 0;
    const bar = { level: 0.3 + 0.7 * clamp((letters - 1) / 9, 0, 1), speaker };
    return /[.!?…]$/.test(word) ? [bar, silence] : [bar];
  });
}

/** Each with the punctuation that follows it. */
function wordsOf(text: string): string[] {
  return text.match(/[\p{L}\p{N}'’]+[^\s\p{L}\p{N}]*/gu) ?? [];
}

function pauseBars(pauseMs: number): SpeakerBar[] {
  return silentBars(clamp(Math.round(pauseMs / SILENT_BAR_MS), 1, MOST_SILENT_BARS));
}

function silentBars(count: number): SpeakerBar[] {
  return Array.from({ length: count }, () => silence);
}
