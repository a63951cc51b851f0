/*
 * Builds the data for one row of the conversation list from a projected conversation and facts
 * held outside it. The newest event supplies the missed flag, the activity and the recording flag,
 * while the preview line may come from an older event that matches the search. Without a match the
 * preview describes the newest event and counts a run of missed calls. Events must be ordered
 * oldest first, because the last element is taken as the newest.
 */
import type { CallFollowUp } from '@/domain';
import { missedCall } from '../calls/callStatus';
import type { ConversationEvent, ProjectedConversation } from '../conversations/conversation';
import { recordingAvailable } from '../recording/playback';
import { searchMatch } from '../search/conversationSearch';
import { callPresentation } from './callPresentation';
import { callPreviewLine, previewStatus } from './callPreviewLine';
import { messageDelivery, messagePreviewLine } from './messagePreviewLine';
import { previewLine, type PreviewLine } from './previewLine';

export type RowActivity = {
  kind: 'call' | 'message';
  label: string;
  symbol: 'waveform' | 'vizez.fill' | 'message';
  attention: boolean;
  assistant: boolean;
};

/** What a row knows from outside its conversation. */
type RowSetting = {
  line: string;
  lineFull: string;
  /** The line is one of the account's current ones. */
  active: boolean;
  voiceAvailable: boolean;
  unread: boolean;
};

export type ConversationRow = RowSetting &
  Pick<ProjectedConversation, 'key' | 'number' | 'lineId' | 'name' | 'date'> & {
    latestAt?: number;
    preview: string;
    previewLine: PreviewLine;
    missed: boolean;
    activity: RowActivity;
    followUp?: string;
    followUpAction?: CallFollowUp;
    followUpUpdatedAt?: number;
    recordingAvailable: boolean;
  };

/** Words the row and formats its date: call it for the rows that are drawn. */
export function conversationRow(
  conversation: ProjectedConversation,
  given: RowSetting & { query: string; followUp?: CallFollowUp; now: number },
): ConversationRow {
  // Taking these three out leaves the plain settings in the rest object, which is spread into the
  // row. A field added to the parameter and not removed here would end up in the row too.
  const { query, followUp, now, ...setting } = given;
  const { key, number, lineId, name, date, messages } = conversation;
  const latest = messages.at(-1);
  const line = matchLine(conversation, query, now) ?? latestLine(messages, now);
  return {
    ...setting,
    key,
    number,
    lineId,
    name,
    date,
    latestAt: latest?.createdAt,
    preview: line.text,
    previewLine: line,
    missed: isMissedCall(latest),
    activity: activityOf(latest, now),
    followUp: followUp?.text,
    followUpAction: followUp,
    followUpUpdatedAt: followUp?.updatedAt,
    recordingAvailable: latest?.call !== undefined && recordingAvailable(latest.call, now),
  };
}

function matchLine(conversation: ProjectedConversation, query: string, now: number) {
  const match = searchMatch(conversation, query, now);
  if (!match) return undefined;
  const { event, text } = match;
  // A matching call keeps its glyph but loses its tone, note and live marks, since the text is now
  // the words that were found. A matching message keeps its tone and has its text replaced.
  return event.call
    ? previewLine(callPreviewLine(event.call, now).glyph, text)
    : { ...messagePreviewLine(event), text };
}

function latestLine(events: readonly ConversationEvent[], now: number): PreviewLine {
  const latest = events.at(-1);
  // This also covers a conversation without events, which gets a message line with empty text.
  if (!latest?.call) return messagePreviewLine(latest);
  const line = callPreviewLine(latest.call, now);
  if (line.glyph !== 'missed') return line;
  // Counts the missed calls at the end of the list. With one text followed by three missed calls
  // this is 4 - 1 - 0 = 3. If the list holds three missed calls and nothing else, findLastIndex
  // gives -1 and the result is 3 - 1 + 1 = 3.
  const run = events.length - 1 - events.findLastIndex((event) => !isMissedCall(event));
  if (run < 2) return line;
  return { ...line, text: run === 2 ? 'Missed twice' : `Missed ${run} times` };
}

function isMissedCall(event: ConversationEvent | undefined): boolean {
  return event?.call !== undefined && missedCall(event.call);
}

function activityOf(latest: ConversationEvent | undefined, now: number): RowActivity {
  if (!latest?.call) {
    const { activity, attention } = messageDelivery(latest);
    return { kind: 'message', label: activity, symbol: 'message', attention, assistant: false };
  }
  const { call } = latest;
  // Attention comes from callPresentation, not from the tone of the line. An incoming busy call
  // therefore has a quiet 'Missed call' line, yet its activity says 'Line busy' and asks for
  // attention.
  return {
    kind: 'call',
    label: previewStatus(call, callPreviewLine(call, now)),
    symbol: call.assistant ? 'waveform' : 'vizez.fill',
    attention: callPresentation(call, now).attention,
    assistant: call.assistant,
  };
}
