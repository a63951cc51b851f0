/*
 * Picks the glyph, color and short label by which a line is recognized, and the initial and color
 * of an account. A line's look follows from words in its label, an account's from its name, so
 * neither has to be stored.
 */
import type { ColorRole, GlyphName } from '@/ui';
import { accountTones, avatarHueIndex, avatarHueKey } from '@/ui/hues';
import { initialOf } from '../words/phrases';
import { hasDistinctLineLabel, type KnownLine, numberEnding } from './lineLabels';

type Look = { glyph: GlyphName; tone: Extract<ColorRole, `line${string}`> };

/** What tells one line from another at a glance. */
export type LineMark = Look & {
  id: string;
  label: string;
  account?: { name: string; initial: string; color: string };
};

export type AccountMark = { initial: string; tone: string };

/** The first whose words the label has. */
const looks: readonly (readonly [RegExp, Look])[] = [
  [/\b(?:work|office|business|client|studio|sales)/i, { glyph: 'work', tone: 'lineWork' }],
  [/\b(?:personal|home|family|private)\b/i, { glyph: 'home', tone: 'linePersonal' }],
  [
    /\b(?:public|sign-?up|shop|store|market|side projects?\b)/i,
    { glyph: 'shopping_bag', tone: 'linePublic' },
  ],
  [/\b(?:travel|trip|abroad|roaming|holiday)/i, { glyph: 'flight', tone: 'lineOther' }],
];

/**
 * For labels that have none of the words above, and for lines shown by the end of their number.
 */
const plainLook: Look = { glyph: 'sim_card', tone: 'lineOther' };

/**
 * Whoever passes a line for certain gets a mark for certain and needn't check for undefined.
 */
export function lineMark(line: KnownLine, account?: { name: string }): LineMark;
export function lineMark(line?: KnownLine, account?: { name: string }): LineMark | undefined;
export function lineMark(line?: KnownLine, account?: { name: string }): LineMark | undefined {
  if (!line) return undefined;
  const label = hasDistinctLineLabel(line) ? line.label.trim() : numberEnding(line.number);
  // The order of the rows decides when several fit: "Home office" gets the work look, because that
  // row comes first.
  const look = looks.find(([words]) => words.test(label))?.[1] ?? plainLook;
  const mark = { id: line.id, label, ...look };
  if (!account) return mark;
  const { initial, tone } = accountMark(account);
  return { ...mark, account: { name: account.name, initial, color: tone } };
}

export function accountMark({ name }: { name: string }): AccountMark {
  // Initial and color come from the same key, so equal names look the same everywhere. The
  // remainder wraps the hue index round to the number of account tones.
  const key = avatarHueKey(name);
  return {
    initial: initialOf(key) || '?',
    tone: accountTones[avatarHueIndex(key) % accountTones.length]!,
  };
}
