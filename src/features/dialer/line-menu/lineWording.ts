import { cutText } from '@/domain';
import { lineDisplayName, lineIdentity, type LabelledLine } from '@/presentation';

export const ARROW_HALF_WIDTH = 44;
export const HALVES_GAP = 2;

const NO_LINE = 'Choose a line';
/** The arrow's half, the gap, the wide half's padding, and its icon with the space after it. */
const AROUND_LABEL = ARROW_HALF_WIDTH + HALVES_GAP + 32 + 26;
const CHARACTER_WIDTH = 8;

export const lineLabel = (line: LabelledLine | undefined) =>
  line ? lineDisplayName(line) : NO_LINE;

export function spokenLineChoice(line: LabelledLine | undefined, lead = 'Calling from'): string {
  return line ? `${lead} ${lineIdentity(line)}. ${NO_LINE}` : NO_LINE;
}

/** As much of a label as the split button has room for. */
export function fittedLabel(label: string, room = 240): string {
  const fit = Math.max(4, Math.floor((room - AROUND_LABEL) / CHARACTER_WIDTH));
  return label.length > fit ? `${cutText(label, fit - 1).trimEnd()}…` : label;
}
