import { distinctCountries, vizezNumberCountry } from '@/domain';

export type SavedCountries = {
  account: { vizezNumber?: string | null };
  lines: readonly { country?: string }[];
};

/**
 * The countries in which saved numbers are read: first that of the owner's own number, as an address
 * book is written where its owner is at home, then those of the lines.
 */
export function countriesOf({ account, lines }: SavedCountries): string[] {
  const own = vizezNumberCountry(account.vizezNumber ?? '');
  return distinctCountries([own, ...lines.map(({ country }) => country)].map((one) => one ?? ''));
}
