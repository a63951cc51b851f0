import {
  AsYouType,
  type CountryCode,
  getCountries,
  getCountryCallingCode,
  parsePhoneNumberFromString,
  type PhoneNumber,
} from 'libphonenumber-js/max';

/** The one door to the phone-number library. The full metadata is needed: only it knows premium-rate numbers. */

export type Region = CountryCode;
export type { PhoneNumber };

export const regions: readonly Region[] = getCountries();
const knownRegions = new Set<string>(regions);

/** The library's region for a code in any letter case, or none. */
export function knownRegion(code: string | undefined): Region | undefined {
  const region = code?.toUpperCase();
  return region !== undefined && knownRegions.has(region) ? (region as Region) : undefined;
}

/** "+" and the calling code of a region. */
export function callingCode(region: Region): string {
  return `+${getCountryCallingCode(region)}`;
}

/** Reads the whole text as one number; nothing is picked out of a longer text. */
export function readWholeNumber(text: string, region?: Region): PhoneNumber | undefined {
  return parsePhoneNumberFromString(text, { defaultCountry: region, extract: false });
}

/** Formats the digits and "+" signs of a number that is still being typed. */
export function formatPartialNumber(text: string, region?: Region): string {
  return new AsYouType(region).input(text.replace(/[^0-9+]/g, ''));
}
