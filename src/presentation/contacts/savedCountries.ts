import type { LineInCountry } from './contactIndex';
import { savedNumberCountries } from './savedNames';

export type SavedCountries = {
  account: { vizezNumber?: string | null };
  lines: readonly LineInCountry[];
};

/** The countries in which a phone's saved numbers are read. */
export function countriesOf({ account, lines }: SavedCountries): string[] {
  return savedNumberCountries(account.vizezNumber, lines);
}
