/*
 * Works out the words and row states of the assistant and More sheets with functions that read
 * nothing but their arguments and constants. For the notes row, the transcript flag picks one of
 * two tables and the assistant's presence picks the entry in it. The exported types come from the
 * functions' return values, so a changed model shows up in the sheets when types are checked.
 */
import { speakerInSentence, type AudioRoutePresentation } from '@/presentation';
import type { AssistantPresence } from '../model/callView';

const NO_TRANSCRIPT = 'This call keeps no transcript.';
const NOTES = 'Summary and follow-ups when you hang up';

export const minimizeDetail = 'The call keeps going. Return to it from the call bar.';

/**
 * `as const` keeps each `key` a literal type, which the sheet needs to look up its glyph.
 */
const unavailable = [
  { key: 'take-over', title: 'Take over', detail: 'It carries on; you listen and step in anytime' },
  {
    key: 'finish',
    title: 'Finish for me',
    detail: 'You hang up; it wraps up and tells you how it went',
  },
  { key: 'ping', title: 'Ping me if…', detail: 'It listens and messages you on screen' },
] as const;

export type AssistantSheetModel = ReturnType<typeof assistantSheetModel>;

/**
 * For 'on' without a transcript, the subtitle still says it is on the call, while `notes.state` is
 * 'listening', so the notes row is not shown as chosen.
 */
export function assistantSheetModel(
  assistant: AssistantPresence,
  remoteName: string,
  transcript: boolean,
) {
  const them = speakerInSentence(remoteName);
  const subtitles = {
    on: `It's on the call with you and ${them}.`,
    joining: `It's joining the call with you and ${them}.`,
    add: 'It listens and helps only when you ask.',
  };
  return {
    subtitle: subtitles[assistant],
    notes: (transcript ? notesWithTranscript : notesWithout)[assistant],
    unavailable,
    footer: "Take over, Finish for me and Ping me if… aren't available yet.",
  };
}

/**
 * The key is the real presence; `state` is what the row shows, and adds 'listening' for an
 * assistant that has joined a call without a transcript.
 */
type Notes = Record<AssistantPresence, { state: AssistantPresence | 'listening'; detail: string }>;

const notesWithTranscript: Notes = {
  add: { state: 'add', detail: 'It joins, says hello, then listens until you ask.' },
  joining: { state: 'joining', detail: NOTES },
  on: { state: 'on', detail: NOTES },
};

const notesWithout: Notes = {
  add: { state: 'add', detail: `It joins and listens. ${NO_TRANSCRIPT}` },
  joining: { state: 'joining', detail: NO_TRANSCRIPT },
  on: { state: 'listening', detail: `It's listening. ${NO_TRANSCRIPT}` },
};

export type MoreRows = ReturnType<typeof moreRows>;

/**
 * The transcript row is present either way and merely disabled when none is kept; the audio row
 * depends on the action. `(true, 'choose', false)` gives an enabled 'Show transcript' and `audio:
 * true`.
 */
export function moreRows(
  keepsTranscript: boolean,
  audioAction: AudioRoutePresentation['action'],
  showTranscript: boolean,
) {
  return {
    transcript: {
      title: showTranscript ? 'Hide transcript' : 'Show transcript',
      detail: keepsTranscript
        ? 'The transcript keeps saving either way.'
        : 'Captions are off for this call.',
      enabled: keepsTranscript,
    },
    audio: audioAction === 'choose',
  };
}
