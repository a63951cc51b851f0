import { vizezNumberCountry } from '@/domain';

/** What decides how a number without a calling code is read. */
export type LineInCountry = { number: string; country?: string };

/** An empty `country` says that the line has none; only without the field is its number asked. */
export function lineCountry(line: LineInCountry | undefined): string | undefined {
  return (line && (line.country ?? vizezNumberCountry(line.number))?.toUpperCase()) || undefined;
}

export type SavedCountries = {
  account?: { vizezNumber?: string | null; verifiedCell?: string };
  lines: readonly LineInCountry[];
  /** Of a shared account's phone. */
  personal?: object;
};

/**
 * The countries in which saved numbers are read: first those of the owner's own numbers, as an
 * address book is written where its owner is at home, then those of the lines. A shared account has no
 * such owner: its members read alike.
 */
export function countriesOf({ account, lines, personal }: SavedCountries): string[] {
  const own = personal ? [] : [account?.vizezNumber, account?.verifiedCell];
  const countries = [
    ...own.map((number) => vizezNumberCountry(number ?? '')),
    ...lines.map(lineCountry),
  ];
  return [...new Set(countries.flatMap((country) => country ?? []))];
}
