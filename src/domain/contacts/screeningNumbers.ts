/*
 * Picks the phone numbers that a device shares out of its contacts, and counts what was left out.
 * One core function does the ranking, cutting and counting and takes the resolver as a parameter.
 * The plain selection hands it the resolver directly, while the selector wraps the resolver in a
 * bounded memo that lives on between calls. The import plan uses the plain selection with the
 * default limit and turns an empty result into an error.
 */
import { createRecentMap } from '../base/recentMap';
import { taggedError } from '../base/taggedError';
import {
  contactNumberTexts,
  distinctCountries,
  isInternationalNumber,
  NUMBER_CACHE_KEY_MAX,
  type NumberBearingContact,
  type NumberOutcome,
  resolveScreeningAddress,
} from './numberResolution';

export const SCREENING_MEMO_ENTRIES = 16_384;
export const SCREENING_NUMBER_LIMIT = 5000;

/** The numbers a device shares so that its contacts are recognised, and what stayed out. */
export interface ScreeningNumberSelection {
  numbers: string[];
  /** Counts of number texts. */
  unresolved: number;
  ambiguous: number;
  /** Count of contacts. */
  withoutNumber: number;
  /** Count of numbers beyond the limit. */
  overLimit: number;
}

export class ScreeningImportRejected extends taggedError('ScreeningImportRejected')<{
  message: string;
}> {}

/** When the limit cuts, each contact's first number goes before any contact's further ones. */
export function screeningNumberSelection(
  contacts: readonly NumberBearingContact[],
  countries: readonly string[],
  limit: number,
  resolve: (text: string, countries: readonly string[]) => NumberOutcome,
): ScreeningNumberSelection {
  // Sets, so a number that several contacts share takes up one place below the limit.
  const first = new Set<string>();
  const further = new Set<string>();
  const left = { unresolved: 0, ambiguous: 0, withoutNumber: 0 };

  for (const contact of contacts) {
    const texts = contactNumberTexts(contact);
    if (texts.length === 0) left.withoutNumber += 1;
    // The tier moves on only once a text resolves, so a contact whose first text is ambiguous
    // still gets its next resolved number into the first tier.
    let tier = first;
    for (const text of texts) {
      const outcome = resolve(text, countries);
      if (outcome === 'unresolved' || outcome === 'ambiguous') {
        left[outcome] += 1;
      } else {
        tier.add(outcome);
        tier = further;
      }
    }
  }

  // A number that is one contact's first and another's further one counts only as a first. Sorting
  // within each tier keeps the cut independent of the order of the contacts. With firsts B and D,
  // further A and B and a limit of 2, the candidates are B, D, A: B and D stay, and one is over
  // the limit.
  const candidates = [
    ...[...first].sort(),
    ...[...further].filter((number) => !first.has(number)).sort(),
  ];
  return {
    numbers: candidates.slice(0, limit).sort(),
    ...left,
    overLimit: Math.max(0, candidates.length - limit),
  };
}

export function selectScreeningNumbers(
  contacts: readonly NumberBearingContact[],
  countries: readonly string[],
  limit: number = SCREENING_NUMBER_LIMIT,
): ScreeningNumberSelection {
  return screeningNumberSelection(
    contacts,
    distinctCountries(countries),
    limit,
    resolveScreeningAddress,
  );
}

export interface ScreeningNumberSelector {
  select: typeof selectScreeningNumbers;
  clear(): void;
}

/** Selects as `selectScreeningNumbers` does, and is quick when asked again after a small change. */
export function createScreeningNumberSelector(): ScreeningNumberSelector {
  const memo = createRecentMap<{ tag: string; outcome: NumberOutcome }>(SCREENING_MEMO_ENTRIES);

  return {
    select(contacts, countries, limit = SCREENING_NUMBER_LIMIT) {
      const distinct = distinctCountries(countries);
      // Codes are made distinct again after the change to upper case, since "us" and "US" only
      // become equal there. Lists that differ in case alone thus share their memo entries.
      const nationalTag = JSON.stringify(
        distinctCountries(distinct.map((country) => country.toUpperCase())),
      );
      return screeningNumberSelection(contacts, distinct, limit, (text) => {
        // An international number gets an empty tag, so its entry outlasts a change of countries.
        const tag = isInternationalNumber(text) ? '' : nationalTag;
        // The memo limits the count of its entries, not their size, so overlong texts and tags are
        // resolved afresh each time.
        if (text.length > NUMBER_CACHE_KEY_MAX || tag.length > NUMBER_CACHE_KEY_MAX) {
          return resolveScreeningAddress(text, distinct);
        }
        const known = memo.get(text);
        // The key is the text alone. An entry made under other countries has another tag, so it is
        // resolved again and stored under the same key.
        if (known?.tag === tag) return known.outcome;
        const outcome = resolveScreeningAddress(text, distinct);
        memo.set(text, { tag, outcome });
        return outcome;
      });
    },
    clear: memo.clear,
  };
}

/** The numbers this device uploads, or nothing when it doesn't share its contacts. */
export function planScreeningImport(
  screeningDeviceIds: readonly string[],
  deviceId: string,
  contacts: readonly NumberBearingContact[],
  countries: readonly string[],
): string[] | undefined {
  if (!screeningDeviceIds.includes(deviceId)) return undefined;
  const { numbers } = selectScreeningNumbers(contacts, countries);
  // An empty list is never returned: undefined means that the device doesn't share, and sharing
  // without one resolved number throws.
  if (numbers.length === 0) {
    throw new ScreeningImportRejected({
      message:
        'No unambiguous contact numbers to update caller screening. Existing list unchanged.',
    });
  }
  return numbers;
}
