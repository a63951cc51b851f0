/*
 * Turns a workspace line into the texts and glyphs that its page shows, and settles what a typed
 * name is saved as. lineFacts works for released lines too, while lineAbilities gives blanks when
 * it gets no line. Nothing here changes state.
 */
import { cutText, formatVizezNumber, type WorkspaceLine } from '@/domain';
import {
  hasDistinctLineLabel,
  lineCapability,
  lineDisplayName,
  lineGlyph,
  releasedLineSummary,
  type KnownLine,
} from '@/presentation';
import { availableNumberCountries } from '@/workspace';
import { lineNameLimit } from '../claim/lineName';

export function lineFacts(line: KnownLine, active: boolean) {
  return {
    id: line.id,
    title: lineDisplayName(line),
    /** A label that only repeats the number is no name. */
    label: hasDistinctLineLabel(line) ? line.label : '',
    number: formatVizezNumber(line.number),
    glyph: lineGlyph(line),
    released: !active,
    releasedSummary: releasedLineSummary,
  };
}

/** What an active line can do. A released one is passed as nothing. */
export function lineAbilities(line: WorkspaceLine | undefined) {
  // Without a line, no code matches and offered is undefined.
  const offered = availableNumberCountries.find(({ code }) => code === line?.country);
  // The country falls back from the offered name to the bare code. The || turns a blank code into
  // undefined, which ?? would let through.
  return {
    choice: line ? choiceText(line) : '',
    choiceGlyph: 'call_made',
    capability: line ? lineCapability(line) : '',
    capabilityGlyph: line?.voice ? 'call' : 'chat',
    country: offered?.name ?? (line?.country || undefined),
  } as const;
}

function choiceText(line: WorkspaceLine): string {
  if (line.voice) return line.sms ? 'Use for new calls and texts' : 'Use for new calls';
  return line.sms ? 'Use for new texts' : lineCapability(line);
}

/**
 * Names at most two numbers: three give the first two followed by "and more".
 */
export function forwardsHere(line: WorkspaceLine | undefined): string {
  const numbers = line?.redirectedNumbers ?? [];
  const named = numbers.slice(0, 2).map(({ number }) => formatVizezNumber(number));
  if (named.length === 0) return 'None yet';
  return named.join(', ') + (numbers.length > 2 ? ' and more' : '');
}

/** The name to save, if there is one: a blank entry never clears a name. */
export function renamedLabel(typed: string, current: string): string | undefined {
  // Trimming comes first, so leading spaces don't use up the limit.
  const label = cutText(typed.trim(), lineNameLimit);
  return label === '' || label === current.trim() ? undefined : label;
}

/**
 * Takes just the number, so a caller doesn't need a whole line.
 */
export function removeLineWarning({ number }: { number: string }): string {
  return `Calls and messages to ${formatVizezNumber(number)} will stop. Your saved history stays, but the number may be reassigned. This cannot be undone.`;
}
