import { z } from 'zod';
import { decode } from '../../base/record';
import { hasControlCharacter, hasVisibleCharacter } from '../../base/texts';
import { refused } from '../../calls/liveError';

const lengthLimit = 40;

/** The name of a line or of a forwarding number as it is kept; throws `LiveError`. */
export function normalizeLineLabel(value: unknown): string {
  if (typeof value !== 'string') {
    throw refused(400, 'Choose a line name.');
  }
  // A name that was cut to its length may end in half an emoji.
  const label = value.replace(/\p{Cs}/gu, '').trim();
  // Counted as people do, with an emoji as one character.
  if (
    !hasVisibleCharacter(label) ||
    hasControlCharacter(label) ||
    Array.from(label).length > lengthLimit
  ) {
    throw refused(400, 'Use a visible line name between 1 and 40 characters.');
  }
  return label;
}

const LineLabelInput = z.object({ lineId: z.string().min(1), label: z.string() });

/** The line under its new name; throws `LiveError`. */
export function labelOwnedLine<Line extends { readonly id: string; readonly label: string }>(
  input: unknown,
  lines: readonly Line[],
): Line {
  const given = decode(LineLabelInput, input);
  if (!given) throw refused(400, 'Choose a line and label.');
  const label = normalizeLineLabel(given.label);
  const line = lines.find(({ id }) => id === given.lineId);
  if (!line) {
    throw refused(404, 'This line is no longer available to rename.');
  }
  return label === line.label ? line : { ...line, label };
}
