/*
 * Turns calls, texts and contacts into the people that meeting notes can be saved with, and
 * searches them. `meetingPeople` merges everything into one entry per person, recent ones first;
 * `meetingChoices` then filters these and words them for display. `choiceOfTarget` goes the other
 * way, from a saved target to its person. The search without a text relies on the order that the
 * merge leaves.
 */
import {
  everyContactNumber,
  formatNationalVizezNumber,
  type MeetingTarget,
  type MessageRecord,
  resolveCallerNumber,
  type SyncedCall,
  type OwnerContactReplica,
  type WorkspaceLine,
} from '@/domain';
import {
  contactDisplayDetail,
  contactDisplayName,
  countriesOf,
  digitsOf,
  foldSearchText,
  holdsNumber,
  numberQuery,
  perObject,
  type SavedNames,
  searchDigits,
} from '@/presentation';

export type MeetingBook = {
  account: { vizezNumber?: string; verifiedCell?: string };
  lines: readonly Pick<WorkspaceLine, 'id' | 'number' | 'country'>[];
  historicalLines: readonly { number: string }[];
  selectedLineId?: string | null;
  contacts: readonly Pick<OwnerContactReplica, 'vizezNumber' | 'vizezNumbers'>[];
  names: Pick<SavedNames, 'of'>;
  calls: readonly Pick<SyncedCall, 'destination' | 'lineId' | 'name' | 'createdAt'>[];
  messages: readonly Pick<MessageRecord, 'from' | 'to' | 'incoming' | 'lineId' | 'createdAt'>[];
};

/** Somebody that notes can be saved with. `numbers`: the target's and the person's others. */
export type MeetingPerson = {
  name: string;
  target: MeetingTarget;
  numbers: readonly string[];
  /** Known from a call or a text, not from the contacts alone. */
  recent: boolean;
};

export type MeetingChoice = Omit<MeetingPerson, 'numbers'> & { detail: string };

/**
 * `at` is set only for a call or a text, which is how recent people are told from mere contacts.
 */
type Entry = { peer: string; lineId: string; name?: string; at?: number };

/** Each person once, by their newest call or text; then the contacts without any. */
export function meetingPeople(book: MeetingBook, excluded: readonly (string | undefined)[] = []) {
  const { lines, historicalLines, contacts } = book;
  // Its country is used to read numbers, and its id is the line for contacts never heard from. An
  // unknown selected id falls back to the first line; without lines there is nobody to offer.
  const reference = lines.find(({ id }) => id === book.selectedLineId) ?? lines[0];
  if (!reference) return [];
  const resolveAll = (numbers: readonly (string | null | undefined)[]) =>
    numbers.flatMap((number) => (number && resolveCallerNumber(number, reference.country)) || []);
  const ownNumbers = [...lines, ...historicalLines].map(({ number }) => number);
  // Resolved the same way as the peers below, so that equal numbers compare equal however they
  // were written. Past lines are barred too, not just the current ones.
  const barred = new Set(resolveAll([book.account.vizezNumber, ...ownNumbers, ...excluded]));

  const countries = countriesOf({ account: book.account, lines });
  const saved = contacts.flatMap(({ vizezNumber = '', vizezNumbers = [] }) =>
    everyContactNumber({ vizezNumbers: [vizezNumber, ...vizezNumbers] }, countries),
  );

  const unheard = saved.map((peer): Entry => ({ peer, lineId: reference.id }));
  const people = new Map<string, MeetingPerson & { numbers: string[] }>();
  // Order matters: the first entry of a person fixes the name, target and recent mark, and later
  // ones only add numbers. Recent entries therefore come before contacts, newest first.
  for (const entry of [...recentEntries(book), ...unheard]) {
    const [peer] = resolveAll([entry.peer]);
    if (!peer || barred.has(peer)) continue;
    const person = book.names.of(peer);
    // A saved contact is known by its id, so two numbers of one contact make one person; an
    // unsaved number stands for itself.
    const identity = person?.contact ? `person:${person.contact.id}` : `number:${peer}`;
    const known = people.get(identity);
    if (known) {
      if (!known.numbers.includes(peer)) known.numbers.push(peer);
      continue;
    }
    const name = person?.name || entry.name || '';
    // A name without any letter, such as "555-0100", is stored as empty.
    people.set(identity, {
      name: /\p{L}/u.test(name) ? name : '',
      target: { lineId: entry.lineId, peer },
      numbers: [peer],
      recent: entry.at !== undefined,
    });
  }
  return [...people.values()];
}

/** Only the newest of each number is sorted, which are far fewer than the history. */
function recentEntries({ lines, calls, messages }: MeetingBook): Entry[] {
  // Calls and texts on a line no longer in the account are passed over, since a target needs a
  // current line.
  const current = new Set(lines.map(({ id }) => id));
  const newest = new Map<string, Entry & { at: number }>();
  const note = (peer: string, lineId: string, at: number, name?: string) => {
    // With 100 noted for a peer, 90 is dropped and so is another 100: on a tie the first stays,
    // and calls are noted before texts.
    if (!current.has(lineId) || at <= (newest.get(peer)?.at ?? -Infinity)) return;
    newest.set(peer, { peer, lineId, at, name });
  };
  for (const call of calls) note(call.destination, call.lineId, call.createdAt, call.name);
  for (const text of messages)
    note(text.incoming ? text.from : text.to, text.lineId, text.createdAt);
  return [...newest.values()].sort((one, other) => other.at - one.at);
}

const national = (number: string) => formatNationalVizezNumber(number);

const choiceOf = perObject(({ name, target, recent }: MeetingPerson): MeetingChoice => {
  const labelled = { name, vizezNumber: target.peer };
  return {
    name: contactDisplayName(labelled, national),
    detail: contactDisplayDetail(labelled, undefined, national),
    target,
    recent,
  };
});

/** The first 20 that match; without a query five, the recent ones where there are any. */
export function meetingChoices(people: readonly MeetingPerson[], typed: string): MeetingChoice[] {
  const query = foldSearchText(typed.trim());
  if (!query) {
    const first = people.slice(0, 5);
    // Recent people lead the list, so the first one tells whether there are any. Two recent and
    // three contacts among the first five give two choices; no recent ones give all five contacts.
    return (first[0]?.recent ? first.filter(({ recent }) => recent) : first).map(choiceOf);
  }
  const number = { ...numberQuery(typed), digits: digitsOf(query) };
  const found: MeetingChoice[] = [];
  for (const person of people) {
    if (found.length === 20) break;
    const choice = choiceOf(person);
    // The person's other numbers are included, so a search can find somebody by a number that the
    // row doesn't show.
    const text = foldSearchText([choice.name, choice.detail, ...person.numbers].join(' '));
    // A search text without digits skips the number test and is matched as text alone.
    const byDigits =
      number.digits !== '' && person.numbers.some((one) => holdsNumber(searchDigits(one), number));
    if (byDigits || text.includes(query)) found.push(choice);
  }
  return found;
}

/**
 * Any of the person's numbers will do, so the choice returned may carry a different peer from the
 * one asked for.
 */
export function choiceOfTarget(people: readonly MeetingPerson[], { peer }: MeetingTarget) {
  const person = people.find(({ numbers }) => numbers.includes(peer));
  return person && choiceOf(person);
}
