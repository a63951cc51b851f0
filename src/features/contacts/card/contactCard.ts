/*
 * Builds the model of a contact's card from the account's records, without changing its inputs or
 * keeping state. Saved number texts are read, freed of duplicates and matched to their calls;
 * those calls, merged and sorted newest first, then feed both the follow-ups and the last call.
 * Time enters only as now, so the caller has to build the model again once doneExpiresAt has
 * passed. Sharing of numbers and of language is judged through the names given.
 */
import {
  canonicalVizezNumber,
  contactNumberTexts,
  dayMs,
  formatVizezNumber,
  hasExtension,
  type CallFollowUp,
  type ContactGroup,
  type LiveCallRecord,
  type OwnerContactReplica,
} from '@/domain';
import {
  calendarDaysAgo,
  callDuration,
  callIsLive,
  contactNumberCalls,
  dateFormatter,
  joinPresent,
  lineMark,
  linesById,
  numberListState,
  shortDate,
  stampDay,
  withoutOffices,
  type KnownLine,
  type LineMark,
  type SavedNames,
} from '@/presentation';

const DONE_FOLLOW_UP_MS = 7 * dayMs;

export type CardCall = Pick<
  LiveCallRecord,
  'id' | 'lineId' | 'destination' | 'status' | 'createdAt' | 'durationSeconds'
>;

export type CardNumber = {
  /** As it was saved. */
  key: string;
  /** In E.164, where it can be read as a number. */
  number: string;
  /**
   * The formatted number, or the saved text where that has an extension. No two entries of a card
   * have the same one.
   */
  display: string;
  lastLine?: LineMark;
};

export type CardFollowUp = {
  key: string;
  followUp: CallFollowUp;
  call: CardCall;
  done: boolean;
  source: string;
};

export type ContactCardModel = {
  numbers: CardNumber[];
  followUps: CardFollowUp[];
  /** When the next done follow-up leaves the card. */
  doneExpiresAt?: number;
  /**
   * A member has all its resolved numbers in the group; some of them are not enough.
   */
  groups: { id: string; name: string; member: boolean }[];
  lastCall?: { call: CardCall; title: string; value: string };
  sharedNumber: boolean;
  languageShared: boolean;
};

type SharedNumbers = Pick<SavedNames, 'isShared' | 'of' | 'isOwn'>;

export type CardInputs = {
  contact: OwnerContactReplica;
  names: SharedNumbers;
  calls: readonly CardCall[];
  followUps: readonly CallFollowUp[];
  groups: readonly Pick<ContactGroup, 'id' | 'name' | 'numbers'>[];
  lines: readonly KnownLine[];
  historicalLines: readonly KnownLine[];
  /** Those in which saved numbers are read. */
  countries: readonly string[];
  resolvedNumbers: readonly string[];
  now: number;
};

type MarkOf = (call: CardCall | undefined) => LineMark | undefined;

/** What the account's records say about one contact. */
export function contactCard(inputs: CardInputs): ContactCardModel {
  const { contact, names, resolvedNumbers, now } = inputs;
  // Historical lines are included so that a call made on one still gets its mark.
  const lines = [...inputs.lines, ...inputs.historicalLines];
  const byId = linesById(lines);
  const markOf: MarkOf = (call) => lineMark(call && byId.get(call.lineId));
  const saved = contactNumberTexts(contact);
  // What is left here decides whose calls are shown. A number that withoutOffices takes away is
  // still listed on the card, but without calls.
  const { vizezNumbers: own } = withoutOffices(contact, names);

  const numbers = new Map<string, CardNumber>();
  const callsById = new Map<string, CardCall>();
  for (const key of saved) {
    // A text that can't be read in these countries, such as "*86", stands for itself.
    const number = canonicalVizezNumber(key, inputs.countries) ?? key;
    const display = hasExtension(key) ? key : formatVizezNumber(number);
    // The first spelling wins: "(202) 555-0112" and then "+12025550112" have the same display, so
    // the second is skipped.
    if (numbers.has(display)) continue;
    const calls = own.includes(key) ? contactNumberCalls(number, inputs.calls, lines) : [];
    // Two entries can lead to one number, with and without an extension, so calls are kept by id
    // and none counts twice.
    for (const call of calls) callsById.set(call.id, call);
    numbers.set(display, { key, number, display, lastLine: markOf(calls[0]) });
  }
  // Newest first; the order of the open follow-ups and the search for the last call both depend on
  // it.
  const calls = [...callsById.values()].sort((one, other) => other.createdAt - one.createdAt);

  const followUps = cardFollowUps(calls, inputs, markOf);
  // The done ones come last, the latest done first, so the last of them is the next to expire.
  const oldestDone = followUps.findLast(({ done }) => done);
  const languageShared = isContactLanguageShared(contact, names);
  // A number counts as shared where the names know it but can't give one contact for it. A number
  // unknown to them doesn't count.
  return {
    numbers: [...numbers.values()],
    followUps,
    doneExpiresAt: oldestDone && oldestDone.followUp.updatedAt + DONE_FOLLOW_UP_MS,
    groups: inputs.groups.map(({ id, name, numbers: listed }) => ({
      id,
      name,
      member: numberListState(listed, resolvedNumbers) === 'all',
    })),
    lastCall: lastCallOf(calls, now),
    languageShared,
    sharedNumber: saved.map((number) => names.of(number)).some((who) => who && !who.contact),
  };
}

/** The open ones by their calls, then the done ones by when they were done. */
function cardFollowUps(calls: readonly CardCall[], inputs: CardInputs, markOf: MarkOf) {
  const { now } = inputs;
  // With two follow-ups for one call, the later in the list replaces the earlier.
  const byCall = new Map(inputs.followUps.map((followUp) => [followUp.callId, followUp]));
  const items = calls.flatMap((call): CardFollowUp[] => {
    const followUp = byCall.get(call.id);
    const done = followUp?.status === 'done';
    // The limit is inclusive, to agree with doneExpiresAt: a model built at exactly that time no
    // longer has the follow-up.
    if (!followUp || (done && followUp.updatedAt <= now - DONE_FOLLOW_UP_MS)) return [];
    const source = joinPresent([`From ${callOfDay(call.createdAt, now)}`, markOf(call)?.label]);
    return [{ key: call.id, followUp, call, done, source }];
  });
  // Filtering keeps the order of the calls, so the open ones need no sorting of their own.
  return [
    ...items.filter(({ done }) => !done),
    ...items
      .filter(({ done }) => done)
      .sort((one, other) => other.followUp.updatedAt - one.followUp.updatedAt),
  ];
}

function callOfDay(time: number, now: number): string {
  const days = calendarDaysAgo(time, now);
  if (days === 0) return "today's call";
  if (days === 1) return "yesterday's call";
  // Six days back is the farthest a weekday is clear; at seven it would be today's own name, so
  // the date is used.
  if (days < 7) return `${dateFormatter({ weekday: 'long' }).format(time)}'s call`;
  return `the ${shortDate(time)} call`;
}

function lastCallOf(calls: readonly CardCall[], now: number): ContactCardModel['lastCall'] {
  // Any talk goes before a newer call without one, so a missed call today doesn't hide yesterday's
  // conversation.
  const talk = calls.find(({ durationSeconds }) => durationSeconds > 0);
  // Nobody can say yet whether one that goes on is answered.
  const call = talk ?? calls.find(({ status }) => !callIsLive(status));
  if (!call) return undefined;
  const length = callDuration(call.durationSeconds) ?? 'No answer';
  const value = joinPresent([stampDay(call.createdAt, now), length]);
  return { call, title: talk ? 'Last talked' : 'Last call', value };
}

/** The assistant knows a caller by number alone, so people who share one can't each have a language. */
export function isContactLanguageShared(
  { assistantLanguageShared, assistantLanguage, vizezNumber }: OwnerContactReplica,
  names: SharedNumbers,
): boolean {
  // The stored flag decides first. Without it, a language of the contact's own means it isn't
  // shared, and otherwise only the main number is checked, not the contact's others.
  if (assistantLanguageShared) return true;
  return !assistantLanguage && vizezNumber !== undefined && names.isShared(vizezNumber);
}
