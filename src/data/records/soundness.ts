import type { z } from 'zod';
import { isPlainObject } from '@/domain';

/**
 * Gives a value from outside as it may be used: itself, or a copy without its odd parts. Undefined
 * when nothing of it can be used. Plain checks, as they run over a whole history at each start.
 */
export type Soundness = (value: unknown) => unknown;

type Fields = Readonly<Record<string, Soundness>>;

/** The year 5138 in milliseconds: a time in smaller units lies beyond, where no date can be told. */
const LATEST = 1e14;

export const text: Soundness = (value) => (typeof value === 'string' ? value : undefined);
export const flag: Soundness = (value) => (typeof value === 'boolean' ? value : undefined);

const upTo =
  (most: number): Soundness =>
  (value) =>
    typeof value === 'number' && value >= 0 && value <= most ? value : undefined;

/** A time or a stretch of it, in milliseconds, or a count. */
export const amount = upTo(LATEST);
/** So few that they can be added to any time. */
export const seconds = upTo(LATEST / 1e4);

/** For a field that can be missed. */
export function or(soundness: Soundness, fallback: unknown): Soundness {
  return (value) => soundness(value) ?? fallback;
}

/** Only for words that stand in a table of the app's: another one would be looked up in vain. */
export function wordOf(words: readonly string[]): Soundness {
  return (value) => (typeof value === 'string' && words.includes(value) ? value : undefined);
}

/** For what is rare: a schema checks much more slowly. */
export const fitting =
  (schema: z.ZodType): Soundness =>
  (value) =>
    schema.safeParse(value).success ? value : undefined;

/** Without the items that can't be used. */
export function listOf(soundness: Soundness): Soundness {
  return (value) => {
    if (!Array.isArray(value)) return undefined;
    const items = value.map(soundness);
    if (items.every((item, place) => item === value[place] && item !== undefined)) return value;
    return items.filter((item) => item !== undefined);
  };
}

/** Unusable without the needed fields, and mended by leaving an odd other one out. */
export function recordOf(needed: Fields, others: Fields = {}): Soundness {
  const fields = Object.entries({ ...needed, ...others });
  const names = fields.map(([name]) => name);
  const checks = fields.map(([, soundness]) => soundness);
  const neededCount = Object.keys(needed).length;

  return (value) => {
    if (!isPlainObject(value)) return undefined;
    let mended: Record<string, unknown> | undefined;
    for (let place = 0; place < names.length; place += 1) {
      const name = names[place]!;
      const given = value[name];
      if (given === undefined && place >= neededCount) continue;
      const kept = checks[place]!(given);
      if (kept === given && kept !== undefined) continue;
      if (kept === undefined && place < neededCount) return undefined;
      mended ??= { ...value };
      if (kept === undefined) delete mended[name];
      else mended[name] = kept;
    }
    return mended ?? value;
  };
}
