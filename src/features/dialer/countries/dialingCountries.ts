import type { CallingCountry } from '@/domain';
import { regionName } from '@/platform/regionNames';
import { callingCountries } from '@/workspace';

export type DialingCountry = { code: string; label: string };

/** "United States (+1)", or "US (+1)" where the region has no known name. */
export function destinationCountryLabel({ code, callingCode }: CallingCountry): string {
  return `${regionName(code) ?? code} (${callingCode})`;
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
