import { z } from 'zod';
import { E164Number, isE164Number } from './e164';

/** A list of phone numbers that the owner keeps in a setting. */
export const NumberList = z.array(E164Number).max(1000);

/** Adds numbers to a list or takes them out. Texts that are no international numbers aren't added. */
export function changedNumbers(
  list: readonly string[],
  numbers: readonly string[],
  add: boolean,
): string[] {
  return add
    ? [...new Set([...list, ...numbers.filter(isE164Number)])]
    : list.filter((number) => !numbers.includes(number));
}
