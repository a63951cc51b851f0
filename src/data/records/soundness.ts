import type { z } from 'zod';
import { isPlainObject } from '@/domain';

/**
 * Gives a value from outside as it may be used: itself, or a copy without its odd parts. Undefined
 * when nothing of it can be used. Plain checks, as they run over a whole history at each start.
 */
export type Soundness<Type = never> = {
  (value: unknown): unknown;
  /** Only for the compiler: the type whose fields a check has to name. */
  readonly of?: Type;
};

/** Null for an `unchecked` one. */
type FieldSoundness<Field> = Soundness<NonNullable<Field>> | null;
type NeededFields<Type> = {
  [Name in keyof Type as {} extends Pick<Type, Name> ? never : Name]: FieldSoundness<Type[Name]>;
};
type OtherFields<Type> = {
  [Name in keyof Type as {} extends Pick<Type, Name> ? Name : never]-?: FieldSoundness<Type[Name]>;
};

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
export function or<Type>(soundness: Soundness<Type>, fallback: unknown): Soundness<Type> {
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
export function listOf<Item>(soundness: Soundness<Item>): Soundness<Item[]> {
  return (value) => {
    if (!Array.isArray(value)) return undefined;
    const items = value.map(soundness);
    if (items.every((item, place) => item === value[place] && item !== undefined)) return value;
    return items.filter((item) => item !== undefined);
  };
}

/** For fields that are let through as they came. */
export function unchecked<Names extends [string, ...string[]]>(...names: Names) {
  return Object.fromEntries(names.map((name) => [name, null])) as Record<Names[number], null>;
}

const checkedFields = (fields: object): [string, Soundness][] =>
  Object.entries(fields).filter(([, soundness]) => soundness !== null);

/**
 * Unusable without the needed fields, and mended by leaving an odd other one out. Each field of the
 * type has to be named, so that a new one can't stay unchecked by mistake.
 */
export function recordOf<Type extends object>(
  needed: NeededFields<Type>,
  ...[others]: {} extends OtherFields<Type> ? [] : [others: OtherFields<Type>]
): Soundness<Type> {
  const neededFields = checkedFields(needed);
  const fields = [...neededFields, ...checkedFields(others ?? {})];
  const names = fields.map(([name]) => name);
  const checks = fields.map(([, soundness]) => soundness);
  const neededCount = neededFields.length;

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
