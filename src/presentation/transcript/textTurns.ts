import { isE164Number } from '@/domain';
import { firstWord } from '../words/phrases';
import {
  remoteLabel,
  type TranscriptTurn,
  type TurnSource,
  type TurnSpeaker,
} from './transcriptTurn';

/** Turns of a transcript written as lines of a name, a colon and what was said. */
export function textTurns({ transcript, remoteName, statedName = '', ownerName = '' }: TurnSource) {
  const labels: Record<TurnSpeaker, string> = {
    you: firstWord(ownerName) || 'Owner',
    assistant: 'Assistant',
    them: remoteLabel(remoteName),
  };
  // Of two speakers with one tag the later counts.
  const tags: [string, TurnSpeaker][] = [
    [labels.them, 'them'],
    [remoteName, 'them'],
    [statedName, 'them'],
    ['caller', 'them'],
    ['other person', 'them'],
    ['speaker', 'them'],
    ['assistant', 'assistant'],
    ['you', 'you'],
    [labels.you, 'you'],
  ];
  const speakers = new Map(tags.map(([tag, speaker]) => [tagKey(tag), speaker]));
  speakers.delete('');

  const turns: TranscriptTurn[] = [];
  const lines = transcript.trim().split(/[\r\n]+/);
  lines.forEach((line, number) => {
    const { speaker, body } = labelledLine(line, speakers);
    if (!body) return;
    const last = turns.at(-1);
    if (last && !speaker) {
      last.text += `\n${body}`;
      return;
    }
    const label = speaker ? labels[speaker] : '';
    turns.push({ id: `text-${number}`, speaker: speaker ?? 'them', label, text: body });
  });
  return turns;
}

/** What stands before a colon and names no speaker, as in "Note: call me", belongs to the text. */
export function labelledLine(
  line: string,
  speakers: ReadonlyMap<string, TurnSpeaker>,
): { speaker?: TurnSpeaker; body: string } {
  const colon = line.indexOf(':');
  const tag = colon > 0 && colon <= 40 ? tagKey(line.slice(0, colon)) : '';
  // The service names the other side by the number when it knows no name.
  const speaker = isE164Number(tag) ? 'them' : speakers.get(tag);
  return speaker ? { speaker, body: line.slice(colon + 1).trim() } : { body: line.trim() };
}

const tagKey = (tag: string) => tag.trim().toLowerCase();
