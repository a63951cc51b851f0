import {
  callingCode,
  formatPartialNumber,
  knownRegion,
  type PhoneNumber,
  readWholeNumber,
  regions,
} from '../base/phoneNumbers';
import { rememberNumberReadings } from '../contacts/numberResolution';

/**
 * How every screen writes a phone number: in national form to a viewer of the same calling code,
 * else in international form. Whatever is not a number comes back as it came, so callers may pass
 * a contact's name without testing which it is.
 */

export type CallingCountry = { code: string; callingCode: string };

export function supportedCallingCountries(): CallingCountry[] {
  return regions.map((code) => ({ code, callingCode: callingCode(code) }));
}

export function callingCodeFor(region?: string): string | undefined {
  const known = knownRegion(region);
  return known && callingCode(known);
}

/** The region of the number that the whole text spells in international form. */
export const vizezNumberCountry = rememberNumberReadings(
  (text): string | undefined => readWholeNumber(text)?.country,
);

/** An empty region, unlike an absent one, asks for the international form. */
export function formatVizezNumber(text: string, region = 'US'): string {
  const number = writtenForms(text);
  return number ? shownForm(number, region) : text;
}

export function vizezNumberForms(
  text: string,
  region = 'US',
): { shown: string; international: string; national: string } {
  const number = writtenForms(text);
  if (!number) return { shown: text, international: text, national: text };
  const { international, national } = number;
  return { shown: shownForm(number, region), international, national };
}

/** Without a region a valid number is shown the way its own country writes it. */
export function formatNationalVizezNumber(text: string, region?: string): string {
  const number = readWholeNumber(text);
  return number?.isValid() ? shownForm(formsOf(number), region ?? number.country) : text;
}

export function formatVizezNumberAsTyped(text: string, region?: string): string {
  return formatPartialNumber(text, knownRegion(region));
}

type NumberForms = { callingCode: string; national: string; international: string };

/** Rows write the same numbers on every render, and the library is slow to read one. */
const writtenForms = rememberNumberReadings((text): NumberForms | undefined => {
  const number = readWholeNumber(text);
  return number?.isPossible() ? formsOf(number) : undefined;
});

function formsOf(number: PhoneNumber): NumberForms {
  return {
    callingCode: `+${number.countryCallingCode}`,
    national: number.formatNational(),
    international: number.formatInternational(),
  };
}

function shownForm(forms: NumberForms, region: string | undefined): string {
  return callingCodeFor(region) === forms.callingCode ? forms.national : forms.international;
}
