import type { LiveCallRecord } from '@/domain';
import type { PresentedCall } from '../calls/presentedCall';
import { transcriptExpired } from '../calls/transcriptExpiry';
import type { TextEvent } from '../conversations/conversation';
import { callTitle } from '../previews/callPresentation';
import { callPreviewChangesAt, callPreviewLine, previewStatus } from '../previews/callPreviewLine';
import { writtenText } from '../previews/messagePreviewLine';
import { perObject } from '../reuse/perObject';
import { joinPresent } from '../words/phrases';
import { foldSearchText } from './foldSearchText';

/** The texts that search looks at. Each is folded when it is first searched, and only once. */

export type CallSearchText = { about: string; aboutFolded: string };

/** A call reads one way before the moment its preview changes, and another way after it. */
const callTexts = perObject(
  (_: PresentedCall): { before?: CallSearchText; after?: CallSearchText } => ({}),
);

/** All that a list may say of a call. */
export function callSearchText(call: PresentedCall, now = Date.now()): CallSearchText {
  const side = now < (callPreviewChangesAt(call) ?? Infinity) ? 'before' : 'after';
  return (callTexts(call)[side] ??= describe(call, now));
}

function describe(call: PresentedCall, now: number): CallSearchText {
  const line = callPreviewLine(call, now);
  const parts = [call.summary, line.text, callTitle(call), previewStatus(call, line)];
  const about = joinPresent([...new Set(parts)]);
  return { about, aboutFolded: foldSearchText(about) };
}

export const foldedMessageText = perObject((event: TextEvent) =>
  foldSearchText(writtenText(event)),
);

export function transcriptSearchable(call: LiveCallRecord, now: number): boolean {
  return call.capture && call.transcript !== '' && !transcriptExpired(call, now);
}

const MOST_TRANSCRIPTS = 20_000;
/** By the call's id, since a live call is a new object with every word. */
const transcripts = new Map<string, { text: string; folded: string }>();

/** Of a transcript that grew, only the new end is folded. */
export function foldedTranscript({ id, transcript }: LiveCallRecord): string {
  const last = transcripts.get(id);
  if (last?.text === transcript) return last.folded;
  const start = last && transcript.startsWith(last.text) ? last : { text: '', folded: '' };
  const folded = start.folded + foldSearchText(transcript.slice(start.text.length));
  if (transcripts.size >= MOST_TRANSCRIPTS) transcripts.clear();
  transcripts.set(id, { text: transcript, folded });
  return folded;
}

export function forgetFoldedTexts(): void {
  callTexts.forget();
  foldedMessageText.forget();
  transcripts.clear();
}
