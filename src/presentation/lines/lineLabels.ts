/*
 * Puts a phone line into words for titles, rows and suffixes. Each form first asks whether the
 * label adds anything to the number; if not, the formatted number stands alone, so that it isn't
 * said twice.
 */
import { formatVizezNumber } from '@/domain';
import { digitsOf } from '../words/phrases';

export type LabelledLine = { label: string; number: string };

/** A current or a historical line. */
export type KnownLine = LabelledLine & { id: string; country?: string };

const UNAVAILABLE_LINE = 'Unavailable line';

/** Whether the label says more than the number does. */
export function hasDistinctLineLabel({ label, number }: LabelledLine): boolean {
  if (label.trim() === '') return false;
  const digits = digitsOf(label);
  if (digits === '') return true;
  return digits.length >= 7 ? !digitsOf(number).endsWith(digits) : digits !== digitsOf(number);
}

export function nameOverNumber(line: LabelledLine): { title: string; detail?: string } {
  const number = formatVizezNumber(line.number);
  return hasDistinctLineLabel(line)
    ? { title: line.label.trim(), detail: number }
    : { title: number };
}

export function lineDisplayName(line: LabelledLine): string {
  return hasDistinctLineLabel(line) ? line.label : formatVizezNumber(line.number);
}

/** "Work · (415) 555-0100". */
export function lineIdentity(line: LabelledLine | undefined): string {
  return identity(line, formatVizezNumber);
}

/** "Work · ••0100". */
export function compactLineIdentity(line: LabelledLine | undefined): string {
  return identity(line, numberEnding);
}

/**
 * A number of fewer than four digits is shown whole after the dots.
 */
export function numberEnding(number: string): string {
  return `••${digitsOf(number).slice(-4)}`;
}

/** What follows a call's time or status when the account has lines to tell apart. */
export function lineSuffix({ line }: { line?: string }): string {
  return line ? ` · ${line}` : '';
}

/**
 * `afterLabel` shapes the number only behind a label. Without one even the compact form has the
 * full number, as nothing else would name the line.
 */
function identity(line: LabelledLine | undefined, afterLabel: (number: string) => string): string {
  if (!line) return UNAVAILABLE_LINE;
  return hasDistinctLineLabel(line)
    ? `${line.label} · ${afterLabel(line.number)}`
    : formatVizezNumber(line.number);
}
