/**
 * Checks on values of unknown type: one narrows to the types telemetry can carry, the others are
 * rules or build a rule from a limit, a list of texts or a pattern. None of them converts its
 * input, so the text '5' is not a number here.
 */
export type TelemetryValue = string | number | boolean;

/** Whether a value may leave the device under its key. */
export type ValueRule = (value: unknown) => boolean;

export const isTelemetryValue = (value: unknown): value is TelemetryValue =>
  typeof value === 'string' || typeof value === 'boolean' || Number.isFinite(value);

export const isFlag: ValueRule = (value) => typeof value === 'boolean';

/**
 * Number.isFinite is false for NaN, the infinities and anything that isn't a number, which makes
 * the cast after it sound.
 */
export const isFromZero: ValueRule = (value) => Number.isFinite(value) && (value as number) >= 0;

/**
 * With a limit of 5, both 0 and 5 pass, while -1, 2.5 and 6 don't.
 */
export const isWholeUpTo =
  (most: number): ValueRule =>
  (value) =>
    Number.isInteger(value) && isFromZero(value) && (value as number) <= most;

export const isOneOf =
  (...texts: string[]): ValueRule =>
  (value) =>
    typeof value === 'string' && texts.includes(value);

/**
 * The pattern needs its own anchors to cover the whole text, and no g or y flag, since test would
 * then remember its position between calls.
 */
export const matches =
  (pattern: RegExp): ValueRule =>
  (value) =>
    typeof value === 'string' && pattern.test(value);
