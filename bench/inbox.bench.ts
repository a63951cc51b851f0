/*
 * Times Home and its search over ten years of records. `createHome` chains the steps from records
 * to the rows of one screen, and the chain carries its own memory. `home` is one such chain,
 * filled at load and then fed by `receiveText` and `hearWord`, while the baseline makes a new
 * chain for each pass. Both feeders share `history`, so texts received in one run are still there
 * in the next. Search reads the people of the first pass and is held against a plain substring
 * filter.
 */
import { isConversationUnread, type MessageRecord } from '../src/domain';
import { presentVizezCalls } from '../src/presentation/calls/presentedCall';
import { accountNames } from '../src/presentation/contacts/savedNames';
import type { ProjectedConversation } from '../src/presentation/conversations/conversation';
import { conversationNames } from '../src/presentation/conversations/conversationNames';
import { createPeopleCalls } from '../src/presentation/conversations/peopleCalls';
import { createConversationProjector } from '../src/presentation/conversations/projectConversations';
import { createPeopleProjector } from '../src/presentation/conversations/projectPeople';
import { contactsStrip } from '../src/presentation/home/contactsStrip';
import { homeRowDate, homeSections } from '../src/presentation/home/homeDays';
import { createRowReuse } from '../src/presentation/home/homeEntries';
import { type HomeRow, homeRow, homeRowTitle } from '../src/presentation/home/homeRow';
import { everyone, lines } from '../src/presentation/home/people.fixture';
import { nextRowExpiry } from '../src/presentation/home/rowExpiry';
import { searchHome } from '../src/presentation/home/search/searchHome';
import { contact, noon, record, text } from '../src/presentation/records.fixture';
import { perObject } from '../src/presentation/reuse/perObject';
import type { Measure } from './measure';

// Ten years: 6,000 texts and 4,000 calls with 1,500 numbers, of which 1,000 are contacts.
const numberOf = (index: number) => `+1202555${1000 + ((index * 7) % 1500)}`;
/**
 * Index 0 falls on noon and later ones go evenly back over 3,650 days, so lists come newest first:
 * 3,000 of 6,000 is 1,825 days ago.
 */
const timeOf = (index: number, count: number) => noon - Math.round((index / count) * 3650 * 864e5);
const said = 'Caller: I wanted to ask about the café on Friday, and whether ten would suit you.\n';

/**
 * 7 shares no factor with 1,500, so these 1,000 indexes give 1,000 different numbers and leave 500
 * without a contact.
 */
const contacts = Array.from({ length: 1000 }, (_, index) =>
  contact(`Person ${index}`, { vizezNumber: numberOf(index) }),
);
const texts = Array.from({ length: 6000 }, (_, index) =>
  text({
    id: `text-${index}`,
    peer: numberOf(index),
    incoming: index % 7 < 4,
    text: `See you at the usual place around ${index % 12} then, I will bring the keys`,
    createdAt: timeOf(index, 6000),
  }),
);
/**
 * Every third call has a transcript of 25 lines; the others have an empty one.
 */
const records = Array.from({ length: 4000 }, (_, index) =>
  record({
    id: `call-${index}`,
    destination: numberOf(index),
    createdAt: timeOf(index, 4000),
    summary: 'Asked about the appointment on Friday.',
    transcript: said.repeat(index % 3 ? 0 : 25),
  }),
);
/**
 * Made once, as are `contactNames` and `isUnread`: new objects on each pass would look like
 * changed input to steps that compare by identity.
 */
const names = accountNames({ contacts, lines });
const contactNames = conversationNames(names, lines);
const isUnread = ({ incoming }: ProjectedConversation) => isConversationUnread(incoming, undefined);

/** From the records to the rows of one screen. As in the app, a step is left out while its input is the same. */
function createHome() {
  // A caller that leaves out `changedCalls` gets the very `calls` of the pass before, so a new
  // text doesn't have the calls presented again.
  const stableCalls = createPeopleCalls();
  const conversationsOf = createConversationProjector();
  const peopleOf = createPeopleProjector();
  const drawn = perObject((row: HomeRow) => [homeRowTitle(row), homeRowDate(row, noon)]);
  const entriesOf = createRowReuse();
  let calls = stableCalls([], '');
  return (history: readonly MessageRecord[], changedCalls?: typeof records) => {
    if (changedCalls) calls = stableCalls(presentVizezCalls(changedCalls, lines, names), '');
    const conversations = conversationsOf({ history, calls, contactNames });
    const people = peopleOf(conversations, names, lines, isUnread);
    const entries = entriesOf(people, everyone);
    const rows = entries.slice(0, 15).map(homeRow);
    return {
      people,
      deadline: nextRowExpiry(people, noon),
      sections: homeSections(entries, false, noon),
      strip: contactsStrip(entries, [], names),
      // Only a row whose entry is new is drawn again.
      texts: rows.map(drawn),
    };
  };
}

/**
 * The pass below fills this chain before any measure runs; otherwise the first change would be
 * timed as a full projection.
 */
const home = createHome();
const { people } = home(texts, records);

// A single step is too short to time, so each measure and its baseline run several times.
const STEPS = 10;
/**
 * Both sides of a ratio repeat equally often, so the count cancels out.
 */
const repeated = (step: () => unknown) => () => {
  for (let count = 0; count < STEPS; count += 1) step();
};

/** With every number read before, which a first start doesn't have. */
const everything = repeated(() => createHome()(texts, records));

let history = texts;
/**
 * The id is the list's length, which grows with each text and so doesn't repeat. The time, noon
 * plus that length in ms, makes each text the newest, as its place at the front requires. Numbers
 * jump about: length 6,000 gives +12025551000 and 6,001 gives +12025551679.
 */
function receiveText() {
  const count = history.length;
  history = [
    text({ id: `${count}`, peer: numberOf(count * 97), createdAt: noon + count }),
    ...history,
  ];
  home(history);
}

const live = record({ id: 'live', status: 'in-progress' });
let transcript = '';
/**
 * Only the live call is a new object; `history` and the 4,000 other calls keep their identity. The
 * transcript grows over all runs, as in a real call.
 */
const hearWord = () =>
  home(history, [{ ...live, transcript: (transcript += 'word ') }, ...records]);

const input = { ...everyone, people, contacts, names, favoriteIds: new Set<string>(), limit: 20 };
/**
 * Shared by both queries; its parity turns the limit to 21, then 20, then 21 again.
 */
let keystrokes = 0;
/** Each with another limit, so that no earlier answer helps: the first key of a query is its dearest. */
const type = (query: string) => () =>
  searchHome({ ...input, query, limit: 20 + ((keystrokes += 1) % 2) });

/**
 * Every text holds "the usual place", so a match fails only at the last letter, which makes this a
 * costly miss.
 */
const absent = 'the usual plan';
/**
 * Put in lower case beforehand, so the baseline pays for nothing but looking through 15,000
 * strings.
 */
const searched = [
  ...contacts.map(({ name }) => name),
  ...texts.map((one) => one.text),
  ...records.flatMap((one) => [one.summary, one.transcript]),
].map((one) => one.toLowerCase());

/**
 * The first two share `home`, and what one leaves there the other finds. Both searches use the
 * pass for `absent` as baseline: it has to read each string to its end, where "you" would stop
 * early at a hit.
 */
export const measures: Measure[] = [
  {
    name: "one new text among 10,000 records until Home's rows, against projecting everything",
    run: repeated(receiveText),
    baseline: everything,
    atMost: 0.05,
  },
  {
    name: 'one new word of a live call, against projecting everything',
    run: repeated(hearWord),
    baseline: everything,
    atMost: 0.15,
  },
  {
    name: 'a keystroke in search that finds nothing, against one plain pass over the texts',
    run: repeated(type(absent)),
    baseline: repeated(() => searched.filter((one) => one.includes(absent))),
    atMost: 3,
  },
  {
    name: 'a keystroke that finds every text and a third of the calls, against the same pass',
    run: repeated(type('you')),
    baseline: repeated(() => searched.filter((one) => one.includes(absent))),
    atMost: 3,
  },
];
