import { firstWord, joinPresent } from '../words/phrases';

/** A call or a text summed up in one line of a list. */
export type PreviewLine = {
  glyph:
    | 'outgoing'
    | 'incoming'
    | 'missed'
    | 'assistant'
    | 'message'
    | 'followUp'
    | 'lostConnection';
  text: string;
  tone: 'secondary' | 'attention' | 'assistant';
  /** The assistant's own words. */
  italic: boolean;
  live: boolean;
  /** A second line, about the owner's own phone. */
  note?: { glyph: 'notRung'; text: string };
  /** From when a live call's time is counted. */
  liveStartedAt?: number;
  /** How long a call lasted until it lost its connection. */
  lostDurationSeconds?: number;
};

export function previewLine(
  glyph: PreviewLine['glyph'],
  text: string,
  rest?: Partial<PreviewLine>,
): PreviewLine {
  return { glyph, text, tone: 'secondary', italic: false, live: false, ...rest };
}

export function followUpPreview(text: string): PreviewLine {
  return previewLine('followUp', text);
}

const spokenGlyphs: Partial<Record<PreviewLine['glyph'], string>> = {
  outgoing: 'Outgoing call',
  incoming: 'Incoming call',
  assistant: 'Assistant call',
  followUp: 'Follow-up',
};

/** Says what the glyph shows, unless the text says it already. */
export function spokenPreview({ glyph, text, note }: PreviewLine): string {
  const kind = spokenGlyphs[glyph];
  return joinPresent([kind && !text.startsWith(firstWord(kind)) && kind, text, note?.text], '. ');
}
