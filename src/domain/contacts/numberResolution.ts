import { isE164Number } from '../base/e164';
import { numberText } from '../base/numberText';
import { knownRegion, readValidWholeNumber, type Region } from '../base/phoneNumbers';
import { createRecentMap } from '../base/recentMap';
import { normalizeConversationNumber } from '../messaging/conversationKey';
import { plainNumber } from './sharedNumbers';

export const NUMBER_CACHE_ENTRIES = 20_000;
export const NUMBER_CACHE_KEY_MAX = 512;

/** A contact of the workspace or of the device, as far as its numbers go. */
export interface NumberBearingContact {
  readonly vizezNumbers?: readonly string[];
  readonly vizezNumber?: string;
}

/** The E.164 form of a number, or why a text names no single number. */
export type NumberOutcome = string | 'ambiguous' | 'unresolved';

interface Readings<Value> {
  read(key: string, make: () => Value): Value;
  clear(): void;
}

const everyReadings = new Set<Readings<unknown>>();

function createReadings<Value>(): Readings<Value> {
  // Boxed, because "no number" is worth remembering too.
  const known = createRecentMap<{ value: Value }>(NUMBER_CACHE_ENTRIES);
  const readings: Readings<Value> = {
    read(key, make) {
      if (key.length > NUMBER_CACHE_KEY_MAX) return make();
      const found = known.get(key);
      if (found) return found.value;
      const value = make();
      known.set(key, { value });
      return value;
    },
    clear: known.clear,
  };
  everyReadings.add(readings);
  return readings;
}

/** A valid number in E.164 form. One that belongs to no country, as +800 does, has none. */
type ValidNumber = { number: string; country: Region | undefined };

const sharedReadings = createReadings<ValidNumber | undefined>();

/** Makes a reading of number texts remember its answers until the caches are cleared. */
export function rememberNumberReadings<Value>(
  reader: (text: string) => Value,
): (text: string) => Value {
  const readings = createReadings<Value>();
  return (text) => readings.read(text, () => reader(text));
}

export function clearContactNumberCache(): void {
  for (const readings of everyReadings) readings.clear();
}

export function isInternationalNumber(text: string): boolean {
  return numberText(text).startsWith('+');
}

/** The E.164 form of a number as people write it. A national number needs its country. */
export function resolveContactNumber(text: string, country?: string): string | undefined {
  return readValidNumber(numberText(text), country)?.number;
}

/** Reads a cleaned number. Lists ask for the same ones over and over, so each is parsed once. */
export function readValidNumber(number: string, country?: string): ValidNumber | undefined {
  if (number === '') return undefined;
  if (number.startsWith('+')) return sharedReadings.read(number, () => validNumber(number));
  const region = knownRegion(country);
  if (region === undefined) return undefined;
  return sharedReadings.read(`${region}|${number}`, () => validNumber(number, region));
}

function validNumber(text: string, region?: Region): ValidNumber | undefined {
  const number = readValidWholeNumber(text, region);
  if (!number || number.ext) return undefined;
  return { number: number.number, country: number.country };
}

/** As `resolveContactNumber`, but a caller's number stands even where the numbering plans lack it. */
export function resolveCallerNumber(text: string, country?: string): string | undefined {
  const number = numberText(text);
  return readValidNumber(number, country)?.number ?? (isE164Number(number) ? number : undefined);
}

/** A number, and what is dialled after a pause or stands behind a word: ",,204#", " (ext. 204)". */
const extended = /^([^,;#~\p{L}]*\d)[^\d,;#~\p{L}]*[,;#~\p{L}]\D*\d/u;

/** What is dialled for a saved number: its extension is for whoever answers. */
export function withoutExtension(text: string): string {
  if (plainNumber.test(text)) return text;
  return extended.exec(numberText(text))?.[1] ?? text;
}

export const hasExtension = (text: string) => withoutExtension(text) !== text;

/** Reads a saved number, whose extension doesn't count. */
export function resolveScreeningAddress(text: string, countries: readonly string[]): NumberOutcome {
  const outcome = resolveWholeNumber(text, countries);
  if (outcome !== 'unresolved' || !hasExtension(text)) return outcome;
  return resolveWholeNumber(withoutExtension(text), countries);
}

/**
 * Reads a saved number that has no extension. One without its country was written for the first of
 * these, its writer's own, and may belong to the others only if that has no such number.
 */
function resolveWholeNumber(text: string, [own, ...others]: readonly string[]): NumberOutcome {
  if (isInternationalNumber(text)) return resolveContactNumber(text) ?? 'unresolved';
  const number = resolveContactNumber(text, own);
  if (number) return number;
  const numbers = new Set(
    others
      .map((country) => resolveContactNumber(text, country))
      .filter((reading) => reading !== undefined),
  );
  if (numbers.size > 1) return 'ambiguous';
  const [only = 'unresolved'] = numbers;
  return only;
}

/** The E.164 form of a saved number, if it is beyond doubt under the given countries. */
export function canonicalVizezNumber(
  text: string,
  countries: readonly string[],
): string | undefined {
  return beyondDoubt(resolveScreeningAddress(text, countries));
}

/** As `canonicalVizezNumber`, but an extension isn't left out: such a number stands for nobody alone. */
export function canonicalOwnNumber(text: string, countries: readonly string[]): string | undefined {
  return beyondDoubt(resolveWholeNumber(text, countries));
}

function beyondDoubt(outcome: NumberOutcome): string | undefined {
  return outcome === 'ambiguous' || outcome === 'unresolved' ? undefined : outcome;
}

/** As `canonicalVizezNumber`, but what no numbering plan knows, like a short code, is itself. */
export function resolveSavedNumber(text: string, countries: readonly string[]): string {
  return (
    canonicalVizezNumber(text, countries) ??
    resolveCallerNumber(text) ??
    normalizeConversationNumber(text)
  );
}

/**
 * The numbers by which a contact is known, as far as they are beyond doubt under the given countries.
 * An office, which has to put the call through, counts only for whoever has no other.
 */
export function resolveContactNumbers(
  contact: NumberBearingContact,
  countries: readonly string[],
): string[] {
  const vizezNumbers = contactNumberTexts(contact).filter((text) => !hasExtension(text));
  const own = everyContactNumber({ vizezNumbers }, countries);
  return own.length > 0 ? own : everyContactNumber(contact, countries);
}

/** The same, and always with the offices. */
export function everyContactNumber(
  contact: NumberBearingContact,
  countries: readonly string[],
): string[] {
  const distinct = distinctCountries(countries);
  const numbers = contactNumberTexts(contact).flatMap(
    (text) => canonicalVizezNumber(text, distinct) ?? [],
  );
  return [...new Set(numbers)];
}

/** The numbers of a contact as they are stored, without the blank ones. */
export function contactNumberTexts(contact: NumberBearingContact): string[] {
  const texts = contact.vizezNumbers?.length ? contact.vizezNumbers : [contact.vizezNumber ?? ''];
  return texts.filter((text) => text.trim() !== '');
}

/** The first that is their own: their office would have to put the call through. */
export function firstNumberText(contact: NumberBearingContact): string | undefined {
  const texts = contactNumberTexts(contact);
  return texts.find((text) => !hasExtension(text)) ?? texts[0];
}

export function distinctCountries(countries: readonly string[]): string[] {
  return [...new Set(countries)].filter((country) => country !== '');
}
