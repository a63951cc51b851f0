import {
  contactNumberTexts,
  endingOf,
  endingOfText,
  firstNumberText,
  hasExtension,
  isWithheldNumber,
  knownName,
  type OwnerContactReplica,
  resolveSavedNumber,
} from '@/domain';
import { numberEnding } from '../lines/lineLabels';
import { perObject } from '../reuse/perObject';
import { firstWord } from '../words/phrases';
import { samePersonTest } from './samePerson';
import {
  countriesOf,
  lineCountry,
  type LineInCountry,
  type SavedCountries,
} from './savedCountries';

type Entry = OwnerContactReplica;

/** Whoever the owner has saved under a number. */
export type SavedPerson = {
  /** Several people are named together. Empty where nobody gave a name. */
  name: string;
  /** The entry that gives the name; absent where different people share the number. */
  contact?: Entry;
  /**
   * What tells a further number of theirs from the first, "home" say, or somebody from another of
   * that name: the last digits.
   */
  numberLabel?: string;
  /** It isn't the first number of the contact. */
  isFurther?: true;
};

export type SavedNames = {
  /** Nothing for a number that nobody saved. One without its country belongs where the line is. */
  of(number: string, line?: LineInCountry): SavedPerson | undefined;
  /** What a saved number means, in E.164. */
  numberOf(saved: string): string;
  /** Whether several entries have it among their numbers, as those with an extension always do. */
  isShared(number: string): boolean;
  /** The entry that names this one's person, who may stand in several address books. */
  entryOf(contact: Entry): Entry;
  /** Whether a number on their card is theirs, and not of an office that is saved by itself. */
  isOwn(saved: string, contact: Entry): boolean;
};

type Account = SavedCountries & {
  contacts: readonly Entry[];
  historicalLines?: readonly LineInCountry[];
};

/** Whom an account has saved: the one rule by which numbers get their names. */
export function accountNames({ contacts, lines, historicalLines = [], ...own }: Account) {
  return savedNames(contacts, countriesOf({ ...own, lines: [...lines, ...historicalLines] }));
}

const namesOf = perObject((_: readonly Entry[]) => new Map<string, SavedNames>());

/** Contacts that change are a new list, so what was worked out never has to be mended. */
function savedNames(contacts: readonly Entry[], countries: readonly string[]): SavedNames {
  const key = countries.join();
  const known = namesOf(contacts).get(key);
  if (known) return known;
  const names = createSavedNames(contacts, countries);
  namesOf(contacts).set(key, names);
  return names;
}

/** An account without contacts. */
export const nobodySaved = accountNames({ contacts: [], lines: [] });

export function forgetSavedNames(): void {
  namesOf.forget();
  shortForms.clear();
}

function createSavedNames(contacts: readonly Entry[], countries: readonly string[]): SavedNames {
  const readings = new Map<string, string>();
  const read = (text: string) => {
    let number = readings.get(text);
    if (number === undefined) readings.set(text, (number = resolveSavedNumber(text, countries)));
    return number;
  };
  const people = new Map<string, SavedPerson | undefined>();
  let index: ReturnType<typeof indexByEnding> | undefined;

  // To read a number takes long, so only those are read that end alike.
  const indexed = () => (index ??= indexByEnding(contacts, read));
  const savedAs = (number: string) =>
    (indexed().byEnding.get(endingOf(number)) ?? []).filter(({ text }) => read(text) === number);
  const holdersOf = (number: string) => entriesOf(savedAs(number));
  /** An office's number is the office's, not that of those who have an extension there. */
  const ownersOf = (number: string) => {
    const saved = savedAs(number);
    const own = saved.filter(({ text }) => !hasExtension(text));
    return entriesOf(own.length > 0 ? own : saved);
  };

  const isSamePerson = samePersonTest(contacts);
  const alikeWith = perObject((entry: Entry): readonly Entry[] => {
    const same = new Set([entry]);
    // One that is added here is looked at in its turn: three address books may meet in two numbers.
    for (const one of same) {
      for (const other of contactNumberTexts(one).flatMap((text) => holdersOf(read(text)))) {
        if (!same.has(other) && isSamePerson(entry, other)) same.add(other);
      }
    }
    return [...same];
  });
  /** "Jim" may be either of "Jim Hall" and "Jim Hall Jr.", and is then neither. */
  const isOnePerson = perObject((entry: Entry): boolean => {
    const [, ...others] = alikeWith(entry);
    return others.every((one, at) => others.slice(at + 1).every((two) => isSamePerson(one, two)));
  });
  const amongOthers = perObject((entry: Entry): Entry =>
    isOnePerson(entry) ? alikeWith(entry).filter(isOnePerson).reduce(betterNamed) : entry,
  );
  const entryOf = (entry: Entry) => (indexed().meeting.has(entry) ? amongOthers(entry) : entry);

  function personWith(number: string): SavedPerson | undefined {
    const holders = isWithheldNumber(number) ? [] : ownersOf(number);
    if (holders.length === 0) return undefined;
    // The phone names an entry that has no name by its number.
    const named = holders.filter(({ name }) => knownName(name));
    const [contact = holders[0]!, ...others] = new Set(named.map(entryOf));
    if (others.length > 0) return { name: jointName([contact, ...others]) };
    const person = { name: contact.name.trim(), contact };
    const isFurther = read(firstNumberText(contact) ?? '') !== number;
    const numberLabel = hasNamesake(contact)
      ? numberEnding(number)
      : isFurther && labelOf(number, [...holders, ...alikeWith(contact)]);
    return { ...person, ...(numberLabel && { numberLabel }), ...(isFurther && { isFurther }) };
  }

  let byName: Map<string, Entry[]> | undefined;
  /** It may also be themselves, with their old and new number on two cards. */
  function hasNamesake(contact: Entry): boolean {
    byName ??= entriesByName(contacts);
    const alike = byName.get(nameKey(contact)) ?? [];
    return (
      alike.length > 1 &&
      alike.some((one) => contactNumberTexts(one).length > 0 && entryOf(one) !== contact)
    );
  }

  function labelOf(number: string, entries: readonly Entry[]): string {
    const labels = entries.flatMap(({ vizezLabels = [] }) =>
      vizezLabels.map((one) => ({ label: one.label.trim(), of: read(one.number) })),
    );
    const own = labels.find(({ label, of }) => label && of === number)?.label;
    // Two numbers that are both "mobile" would look the same, and an answer go to the wrong one.
    const isAlone = labels.every(
      ({ label, of }) => of === number || label.toLowerCase() !== own?.toLowerCase(),
    );
    return own && isAlone ? own : numberEnding(number);
  }

  return {
    of(text, line) {
      if (contacts.length === 0) return undefined;
      // Every call and text asks, and nearly all of them have the whole number.
      const number = text.startsWith('+')
        ? text
        : resolveSavedNumber(text, [lineCountry(line) ?? '', ...countries]);
      if (!people.has(number)) people.set(number, personWith(read(number)));
      return people.get(number);
    },
    numberOf: read,
    isShared: (number) =>
      hasExtension(number) || new Set(ownersOf(read(number)).map(({ id }) => id)).size > 1,
    entryOf,
    isOwn: (saved, contact) =>
      !hasExtension(saved) ||
      ownersOf(read(saved)).some((owner) => entryOf(owner) === entryOf(contact)),
  };
}

const nameKey = ({ name }: Entry) => name.trim().toLowerCase();

function entriesByName(contacts: readonly Entry[]): Map<string, Entry[]> {
  const byName = new Map<string, Entry[]>();
  for (const entry of contacts) {
    const key = nameKey(entry);
    if (!key) continue;
    const alike = byName.get(key);
    if (alike) alike.push(entry);
    else byName.set(key, [entry]);
  }
  return byName;
}

const entriesOf = (saved: readonly { entry: Entry }[]) => [
  ...new Set(saved.map(({ entry }) => entry)),
];

/** The entries by their numbers' last digits, and those that may have a number in common. */
function indexByEnding(contacts: readonly Entry[], read: (text: string) => string) {
  const byEnding = new Map<string, { entry: Entry; text: string }[]>();
  const meeting = new Set<Entry>();
  for (const entry of contacts) {
    for (const text of contactNumberTexts(entry)) {
      const ending = endingOfText(text, read);
      const alike = byEnding.get(ending);
      if (!alike) byEnding.set(ending, [{ entry, text }]);
      else {
        if (alike.at(-1)!.entry !== entry) meeting.add(alike[0]!.entry).add(entry);
        alike.push({ entry, text });
      }
    }
  }
  return { byEnding, meeting };
}

/** Not from the phone's address book or Google's. */
const isOwnersOwn = (entry: Entry) => entry.assistantPreferenceScope !== 'device';

function betterNamed(best: Entry, other: Entry): Entry {
  const more =
    Number(isOwnersOwn(other)) - Number(isOwnersOwn(best)) ||
    other.name.trim().length - best.name.trim().length ||
    Number(other.id < best.id) - Number(best.id < other.id);
  return more > 0 ? other : best;
}

/** What two or more people are called where only first names are said, by their joint name. */
const shortForms = new Map<string, string>();

function jointName(people: readonly Entry[]): string {
  const sorted = people.toSorted(
    (one, other) =>
      Number(isOwnersOwn(other)) - Number(isOwnersOwn(one)) || one.name.localeCompare(other.name),
  );
  const names = [...new Set(sorted.map(({ name }) => name.trim()))];
  const more = names.length - 2;
  const joint = names.slice(0, 2).join(', ') + (more > 0 ? ` and ${more} more` : '');
  const [first = '', second = first] = names.map(firstWord);
  const short = first === second ? first : `${first} or ${second}`;
  shortForms.set(joint, more > 0 ? `${first} or others` : short);
  return joint;
}

/** The first name, or "Dad or Mom" where either may be meant. */
export function firstName(name: string): string {
  return shortForms.get(name.trim()) ?? firstWord(name);
}
