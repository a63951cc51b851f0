/*
 * Decides what stands beneath the name in the bar. `threadCaption` turns the facts into a caption,
 * `barCaption` may put an assignment in front, and the remaining functions derive the text,
 * colour, spoken form and type size from the result. The line's label is kept apart from the parts
 * shown, so it can still be spoken when something else has taken its place.
 */
import { joinPresent, lineMark, type KnownLine, type LineMark } from '@/presentation';
import type { ColorRole } from '@/ui';
import { assignedLabel, type ThreadAssignment } from '../threadAssignment';

/** The line beneath the name. `line` names the conversation's line, shown among `parts` or not. */
export type Caption = { mark?: LineMark; line: string; parts: readonly string[] };

type CaptionFacts = {
  line?: KnownLine;
  account?: { name: string };
  /** The account still has the line. */
  active: boolean;
  /** The account's lines may be still to come. */
  loading?: boolean;
  sharedNumber?: boolean;
  detail?: string;
  number?: string;
};

export function threadCaption(facts: CaptionFacts): Caption {
  const mark = lineMark(facts.line, facts.account);
  // While lines are loading, an unknown one yields an empty caption instead of being called
  // unavailable.
  if (!mark && facts.loading) return { line: '', parts: [] };
  const label = mark?.label ?? 'Unavailable line';
  const line = facts.active ? label : `History on ${label}`;
  return { mark, line, parts: captionParts(facts, line) };
}

/**
 * The order is the precedence: a shared number, then history, then the number, then the line with
 * its detail. A detail that merely repeats the line, whatever its case or outer spaces, is left
 * out.
 */
function captionParts({ sharedNumber, active, number, detail }: CaptionFacts, line: string) {
  if (sharedNumber) return ['Shared by multiple contacts'];
  if (!active) return [line];
  if (number) return [number];
  const said = detail?.trim();
  return said && said.toLowerCase() !== line.trim().toLowerCase() ? [line, said] : [line];
}

export function barCaption(caption: Caption, assignment: ThreadAssignment | undefined): Caption {
  const assigned = assignedLabel(assignment);
  if (!assigned) return caption;
  const { parts, line } = caption;
  // Keeps one part beside the assignment, preferring one that isn't the line: 'Work · Acme'
  // becomes 'Assigned to you · Acme', and 'Work' alone 'Assigned to you · Work'.
  return { ...caption, parts: [assigned, parts.find((part) => part !== line) ?? line] };
}

export const captionText = ({ parts }: Caption) => joinPresent(parts);

export function captionTone({ mark, line, parts }: Caption): ColorRole {
  // The line's own colour is used only while the line is among the parts shown and its mark has no
  // account.
  return mark && !mark.account && parts.includes(line) ? mark.tone : 'labelSecondary';
}

export function spokenCaption({ line, parts }: Caption): readonly string[] {
  return !line || parts.includes(line) ? parts : [...parts, line];
}

/**
 * Estimated widths per character at size 12; the reduced estimate scales the wider one by 11/12.
 */
const characterWidth = { normal: 5.6, wide: 5.9 };
const fontSize = { normal: 12, reduced: 11 };

/** A smaller size, where only that keeps the text from being cut. */
export function captionFontSize(text: string, fontScale: number, room: number): number {
  const length = text.length * fontScale;
  const fitsReduced = (length * characterWidth.wide * fontSize.reduced) / fontSize.normal <= room;
  // Text too long even for the smaller size keeps the normal one, since it would be cut either
  // way.
  return length * characterWidth.normal > room && fitsReduced ? fontSize.reduced : fontSize.normal;
}
