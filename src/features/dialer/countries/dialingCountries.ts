import type { CallingCountry } from '@/domain';
import { callingCountries } from '@/workspace';

export type DialingCountry = { code: string; label: string };

/** "United States (+1)". */
export function destinationCountryLabel({ code, callingCode }: CallingCountry): string {
  return `${regionName(code)} (${callingCode})`;
}

let countries: readonly DialingCountry[] | undefined;

/** Labelled and sorted when first asked for, and then kept. */
export function dialingCountries(): readonly DialingCountry[] {
  if (countries) return countries;
  const { compare } = new Intl.Collator();
  countries = callingCountries()
    .map((country) => ({ code: country.code, label: destinationCountryLabel(country) }))
    .toSorted((one, other) => compare(one.label, other.label));
  return countries;
}

let regionNames: Intl.DisplayNames | undefined;

/** Where the script engine knows no names of regions, the code stands for the name. */
function regionName(code: string): string {
  try {
    // oxlint-disable-next-line no-restricted-properties -- its absence is caught
    regionNames ??= new Intl.DisplayNames(undefined, { type: 'region' });
    return regionNames.of(code) ?? code;
  } catch {
    return code;
  }
}
