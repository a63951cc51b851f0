import {
  AsYouType,
  type CountryCode,
  getCountries,
  getCountryCallingCode,
  parsePhoneNumberFromString,
  type PhoneNumber,
} from 'libphonenumber-js/max';
import metadata from 'libphonenumber-js/metadata.max.json';
import { numberText } from './numberText';
import { plainUsNumber } from './usNumbers';

/** The one door to the phone-number library. The full metadata is needed: only it knows premium-rate numbers. */

export type Region = CountryCode;
export type { PhoneNumber };
type ValidNumber = Pick<PhoneNumber, 'number' | 'country' | 'ext'>;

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

const regionsByCode: Partial<Record<string, readonly Region[]>> = metadata.country_calling_codes;
/** Where the metadata of a region have what is dialled before a number within the country. */
const TRUNK_PREFIX = 5;

/** Until 2019 Mexico wrote a 1 before a mobile's ten digits. Address books and callers still do. */
const oldMexicanMobile = /^\+521(\d{10})$/;

type NationalPart = { code: string; trunk: string; national: string };

/**
 * An international number's calling code, the digits after it, and what its own country writes before
 * them: "0" in Britain, nothing in North America. Many write that zero after the code, too, as in
 * "+44 (0)20". Far quicker than having the library read the number.
 */
export function nationalPart(digits: string): NationalPart | undefined {
  for (const length of [1, 2, 3]) {
    const code = digits.slice(0, length);
    const region = regionsByCode[code]?.[0];
    if (!region) continue;
    const trunk = (metadata.countries[region]?.[TRUNK_PREFIX] || '') as string;
    const unneeded = code === '52' ? '1' : trunk === '0' && trunk;
    const after = digits.slice(length);
    return {
      code,
      trunk: trunk === code ? '' : trunk,
      national: unneeded && after.startsWith(unneeded) ? after.slice(1) : after,
    };
  }
  return undefined;
}

/** Reads the whole text as one number; nothing is picked out of a longer text. */
export function readWholeNumber(text: string, region?: Region): PhoneNumber | undefined {
  const read = (whole: string) =>
    parsePhoneNumberFromString(whole, { defaultCountry: region, extract: false });
  const number = read(numberText(text));
  const [, mobile] = oldMexicanMobile.exec(number?.number ?? '') ?? [];
  return mobile && !number?.ext ? read(`+52${mobile}`) : number;
}

/** The valid number that a whole text is. */
export function readValidWholeNumber(text: string, region?: Region): ValidNumber | undefined {
  const usNumber = plainUsNumber(text, region);
  if (usNumber) return { number: usNumber, country: 'US' };
  const number = readWholeNumber(text, region);
  return number?.isValid() ? number : undefined;
}

/** Digits and "+" make the number; everything else is formatting. */
export function numberCharacters(text: string): string {
  return numberText(text).replace(/[^0-9+]/g, '');
}

/** Formats the digits and "+" signs of a number that is still being typed. */
export function formatPartialNumber(text: string, region?: Region): string {
  return new AsYouType(region).input(numberCharacters(text));
}
