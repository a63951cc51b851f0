/*
 * Says what a line can do and which glyph stands for it, for lists of lines.
 */
import { formatVizezNumber } from '@/domain';
import { hasDistinctLineLabel, type KnownLine, type LabelledLine } from './lineLabels';
import { lineMark, type LineMark } from './lineMark';

type Abilities = { voice: boolean; sms: boolean };

export const releasedLineSummary = 'No longer active · history kept';

/**
 * Goes through `lineMark`, so a line has the same look here as wherever its full mark is shown.
 */
export function lineGlyph(line: KnownLine): Pick<LineMark, 'glyph' | 'tone'> {
  const { glyph, tone } = lineMark(line);
  return { glyph, tone };
}

export function lineCapability({ voice, sms }: Abilities): string {
  if (voice) return sms ? 'Calls and texts' : 'Calls only';
  return sms ? 'Texts only' : 'Calls and texts unavailable';
}

/** What a list says beneath a line's name. It has the number only where the name doesn't. */
export function lineSummary(line: LabelledLine & Abilities, isDefault: boolean): string {
  // "Default line" takes the place of the abilities: a default line labelled "Work" reads "(415)
  // 555-0100 · Default line".
  const use = isDefault ? 'Default line' : lineCapability(line);
  return hasDistinctLineLabel(line) ? `${formatVizezNumber(line.number)} · ${use}` : use;
}
