/*
 * Runs home search over a small made-up account and compares what each query finds, in what order,
 * and which letters are highlighted. `found` runs a query against the shared `input`, with fields
 * replaced where a case needs it, and writes each hit as plain text with brackets around its
 * highlights. Cases that care about keys, offsets or counts call `searchHome` directly. Search
 * remembers its answers between calls, so memory is emptied before each test. Several tests then
 * type a query key by key on purpose, to go through that memory.
 */
import { firstResponseDisclosure, smsDisclosureVersion } from '@/domain';
import { ana, ben, call, contact, noon, text } from '../../records.fixture';
import { accountNames } from '../../contacts/savedNames';
import { everyone, lines, peopleOf } from '../people.fixture';
import { type Highlight, snippet } from './highlights';
import type { SearchHit } from './hits';
import { forgetHomeSearch, type HomeSearchInput, searchHome } from './searchHome';

const contacts = [
  contact('Zoë Álvarez', { vizezNumber: ana, organization: 'Café Mirlo', relationship: 'Cousin' }),
  contact('Marjorie'),
  contact('Ann Jones'),
  contact('Jo'),
];
/**
 * Three turns, so that words can fall into one turn or into different ones: "ladder" and "red"
 * meet only in the last, "please" and "one" in none.
 */
const transcript = 'Caller: The ladder, please.\nYou: The red one?\nCaller: Yes, the red ladder.';
const people = peopleOf(
  [text({ text: 'Bring the keys' }), text({ id: 'later', text: 'Keys!', createdAt: noon + 1 })],
  [call({ destination: ben, name: ben, transcript, transcriptExpiresAt: noon + 100 })],
  contacts,
);
const names = accountNames({ contacts, lines });
/**
 * Marjorie is the favourite, which is why "jo" lists her before Jo, although it stands in the
 * middle of her name.
 */
const input = { ...everyone, people, contacts, names, favoriteIds: new Set(['marjorie']) };

function marked({ text: plain, ranges }: Highlight): string {
  // Works from the last range to the first: a bracket put in shifts all that follows it, so the
  // offsets of the earlier ranges still hold.
  return ranges.reduceRight(
    (all, [start, end]) => `${all.slice(0, start)}[${all.slice(start, end)}]${all.slice(end)}`,
    plain,
  );
}

/**
 * Calls and messages have a snippet, contacts a name and a detail, people just a name. A contact
 * without any detail therefore ends in " / ".
 */
function shown(hit: SearchHit): string {
  if ('snippet' in hit) return marked(hit.snippet);
  return 'detail' in hit ? `${marked(hit.name)} / ${marked(hit.detail)}` : marked(hit.name);
}

/**
 * Keyed by section, so `toEqual` ignores the order of the sections but checks the order of the
 * hits within each.
 */
function found(query: string, other?: Partial<HomeSearchInput>) {
  const { sections } = searchHome({ ...input, query, ...other });
  return Object.fromEntries(sections.map(({ id, hits }) => [id, hits.map(shown)]));
}

// The cases below share one `input`, so without this an answer kept from one case could serve the
// next.
beforeEach(forgetHomeSearch);

// "cafe cousin" takes one word from the organization and one from the relationship: the contact is
// found, but neither detail holds both words, so the first is shown unmarked. "please one" is
// likewise held by the transcript as a whole but by no single turn, and the turn with "please" is
// shown. "keys" lists the newer text first.
it.each([
  ['  ', {}],
  ['alv ZOE', { contacts: ['[Zoë] [Álv]arez / Café Mirlo'] }],
  ['cous', { contacts: ['Zoë Álvarez / [Cous]in'] }],
  ['cafe cousin', { contacts: ['Zoë Álvarez / Café Mirlo'] }],
  ['jo', { contacts: ['Mar[jo]rie / ', '[Jo] / ', 'Ann [Jo]nes / '] }],
  ['(202) 5550', { contacts: ['Zoë Álvarez / ([202) 555-0]123'], people: ['([202) 555-0]188'] }],
  ['keys', { messages: ['[Keys]!', 'Bring the [keys]'] }],
  ['ladder red', { calls: ['Caller: Yes, the [red] [ladder].'] }],
  ['please one', { calls: ['Caller: The ladder, [please].'] }],
])('finds %j', (query, sections) => {
  expect(found(query)).toEqual(sections);
});

// Folding changes lengths: "ß" is found as "ss", and an "e" with a separate accent as a bare "e".
// Highlights must be carried back to the text as written, with a combining accent kept inside the
// brackets.
it('marks the letters that were found where the plain spelling is longer or shorter', () => {
  const saved = [
    contact('Rene\u0301e Weiß-Łuk', { vizezNumber: ana, organization: 'İş Straße 5' }),
  ];
  const given = {
    contacts: saved,
    names: accountNames({ contacts: saved, lines }),
    people: peopleOf(
      [text({ text: 'Groß, e\u0301ine Straße\u0301' })],
      [call({ transcript: 'Caller: Eine große Grüße\u0301 an Søren' })],
      saved,
    ),
  };
  expect(found('renee', given)).toEqual({ contacts: ['[Rene\u0301e] Weiß-Łuk / İş Straße 5'] });
  expect(found('luk', given)).toEqual({ contacts: ['Rene\u0301e Weiß-[Łuk] / İş Straße 5'] });
  expect(found('strasse', given)).toEqual({
    contacts: ['Rene\u0301e Weiß-Łuk / İş [Straße] 5'],
    messages: ['Groß, e\u0301ine [Straße\u0301]'],
  });
  expect(found('grusse soren', given)).toEqual({
    calls: ['Caller: Eine große [Grüße\u0301] an [Søren]'],
  });
  // The offset counts the transcript as written. Counted in the folded text it would be off,
  // because of each "ß" and the separate accent before the name.
  const [calls] = searchHome({ ...input, ...given, query: 'soren' }).sections;
  expect(calls?.hits).toMatchObject([{ turnOffset: 'Caller: Eine große Grüße\u0301 an '.length }]);
});

// The snippet starts at "My", so neither the disclosure nor the blank line after it is shown.
it('looks past what was sent with the first words', () => {
  const first = {
    incoming: false,
    text: `${firstResponseDisclosure}\n\nMy trombone`,
    smsDisclosureVersion,
  };
  const given = { people: peopleOf([text(first)]) };
  expect(found('trombone', given)).toEqual({ messages: ['My [trombone]'] });
  expect(found('privacy', given)).toEqual({});
});

// The first two entries share the number ending in 0119, and "Elena Moretti" is the one that names
// them. When only the other entry matches, as for "mirlo" or "0118", the hit takes its detail from
// that entry but its name from the naming one.
it('shows somebody from two address books once, by the entry that names them', () => {
  const saved = [
    contact('Elena', {
      vizezNumbers: ['(202) 555-0119', '(202) 555-0118'],
      assistantPreferenceScope: 'device',
      source: 'Phone',
      organization: 'Café Mirlo',
    }),
    contact('Elena Moretti', { vizezNumber: '+12025550119', relationship: 'Sister' }),
    contact('Elena Rossi'),
  ];
  const given = { contacts: saved, names: accountNames({ contacts: saved, lines }) };
  expect(found('elena', given)).toEqual({
    contacts: ['[Elena] Moretti / Sister', '[Elena] Rossi / '],
  });
  expect(found('mirlo', given)).toEqual({ contacts: ['Elena Moretti / Café [Mirlo]'] });
  expect(found('0118', given)).toEqual({ contacts: ['Elena Moretti / (202) 555-[0118]'] });
  // Three entries match but they are two people, so one lies beyond the limit, not two. Entries
  // must be merged before they are counted.
  const { sections } = searchHome({ ...input, ...given, query: 'elena', limit: 1 });
  expect(sections).toMatchObject([{ hits: [{}], more: 1 }]);
});

// The first number of a contact is kept under the contact's key, a further one under its own.
// Searching for the second number must not lead to the conversation held with the first, hence the
// contact hit without a key.
it('leads to what was said with the number that was found', () => {
  const elena = contact('Elena', { vizezNumbers: [ana, ben] });
  const saved = [elena];
  const given = {
    contacts: saved,
    names: accountNames({ contacts: saved, lines }),
    people: peopleOf(
      [text({ peer: ana }), text({ id: 'home', peer: ben, createdAt: noon + 1 })],
      [],
      saved,
    ),
  };
  // Gives each section as its id followed by the person keys of its hits, so that one comparison
  // covers both.
  const keys = (query: string) =>
    searchHome({ ...input, ...given, query }).sections.map(({ id, hits }) => [
      id,
      ...hits.map((hit) => hit.personKey),
    ]);
  const [first, other] = [
    ['contacts', `contact:${elena.id}`],
    ['people', `number:${ben}`],
  ];
  expect(keys('elena')).toEqual([first, other]);
  expect(keys(ana)).toEqual([first]);
  expect(keys(ben)).toEqual([['contacts', undefined], other]);
});

// Entries are merged by the entry that names them and not by the name itself, so two people called
// Mike stay two hits.
it('leads to each of two people of one name', () => {
  const saved = [ana, ben].map((vizezNumber) => contact('Mike', { id: vizezNumber, vizezNumber }));
  const given = {
    contacts: saved,
    names: accountNames({ contacts: saved, lines }),
    people: peopleOf(
      [ana, ben].map((peer) => text({ id: peer, peer })),
      [],
      saved,
    ),
  };
  expect(searchHome({ ...input, ...given, query: 'mike' }).sections).toMatchObject([
    { id: 'contacts', hits: [{ personKey: `contact:${ana}` }, { personKey: `contact:${ben}` }] },
  ]);
});

describe('numbers of several countries', () => {
  const saved = [
    contact('Tom', { vizezNumber: '(202) 555-0164' }),
    contact('Ada', { vizezNumber: '+44 20 7946 0958' }),
    contact('Kim', { vizezNumber: '07700 900123' }),
    contact('Max', { vizezNumber: '+44 (0)7700 900456' }),
    contact('Lupe', { vizezNumber: '+52 1 55 1234 5678' }),
  ];
  // The first three belong to no saved contact and come from different countries; the last shares
  // its country code with Tom.
  const strangers = ['+447911123456', '+4915123456789', '+33612345678', ben].map((peer) =>
    text({ id: peer, peer }),
  );
  const abroad = { people: peopleOf(strangers, [], saved), contacts: saved };

  // The second case has invisible direction marks, a no-break space and a non-breaking hyphen, as
  // a pasted number may. A query with a country code leaves the leading 0 of a number shown in
  // national form unmarked, and Lupe is found with or without the 1 after +52.
  it.each([
    ['07911 123', { people: ['[07911 123]456'] }],
    ['\u202a+44\u00a07911\u2011123\u202c', { people: ['0[7911 123]456'] }],
    ['01512 3456', { people: ['[01512 3456]789'] }],
    ['06 12 34 5', { people: ['[06 12 34 5]6 78'] }],
    ['(202) 555-0', { contacts: ['Tom / ([202) 555-0]164'], people: ['([202) 555-0]188'] }],
    ['+1 202-555-0164', { contacts: ['Tom / ([202) 555-0164]'] }],
    ['020 7946', { contacts: ['Ada / [020 7946] 0958'] }],
    ['+44 7700 9001', { contacts: ['Kim / 0[7700 9001]23'] }],
    ['+44 7700 9004', { contacts: ['Max / +[44 7700 9004]56'] }],
    ['07700 9004', { contacts: ['Max / +44 ([0)7700 9004]56'] }],
    ['+52 55 1234', { contacts: ['Lupe / +[52 55 1234] 5678'] }],
    ['+52 1 55 1234', { contacts: ['Lupe / +[52 55 1234] 5678'] }],
    ['+44 (0)7911 123', { people: ['0[7911 123]456'] }],
    ['1-202-555-0164', { contacts: ['Tom / ([202) 555-0164]'] }],
    ['12025550164', { contacts: ['Tom / ([202) 555-0164]'] }],
    ['1-202-555-0188', { people: ['([202) 555-0188]'] }],
  ])('are found by %j, key by key', (query, sections) => {
    // Each shorter query leaves an answer behind, so the last one is narrowed from those instead
    // of being looked up afresh. A match lost at an early key would show here.
    for (let end = 1; end < query.length; end += 1) found(query.slice(0, end), abroad);
    expect(found(query, abroad)).toEqual(sections);
  });
});

// "Caller: Yes, the " has 17 characters, so the offset points at "red", the first of the words to
// stand in the turn. Turns are counted from 0.
it('says where in a transcript the words stand, until it expires', () => {
  const [hit] = searchHome({ ...input, query: 'ladder red' }).sections[0]!.hits;
  expect(hit).toMatchObject({ callId: 'call-1', turn: 2, turnOffset: 17 });
  // At the very moment of expiry the transcript is already out of reach.
  expect(found('ladder red', { now: noon + 100 })).toEqual({});
});

// The transcript itself has the bare number as its speaker. The snippet shows it formatted, or as
// the contact's name once one is saved.
it('writes the number of a speaker without a name as the rows do', () => {
  const said = call({ destination: ben, name: ben, transcript: `${ben}: Hello there.` });
  const strangers = { people: peopleOf([], [said], contacts) };
  expect(found('hello', strangers)).toEqual({ calls: ['(202) 555-0188: [Hello] there.'] });
  const savedSince = { people: peopleOf([], [said], [contact('Zoë', { vizezNumber: ben })]) };
  expect(found('hello', savedSince)).toEqual({ calls: ['Zoë: [Hello] there.'] });
});

it('counts what lies beyond the limit', () => {
  const [messages] = searchHome({ ...input, query: 'keys', limit: 1 }).sections;
  expect(messages).toMatchObject({ hits: [{ messageId: 'later' }], more: 1 });
});

// The letter "e" is in the names of Zoë, Marjorie and Ann Jones, but only Zoë has conversations,
// so one contact is left under "Unread". Under "Calls" she drops out too, having only texts.
it('keeps to a filter, which contacts without conversations never pass', () => {
  expect(Object.keys(found('e', { filter: 'Calls' }))).toEqual(['calls']);
  expect(found('e', { filter: 'Unread' }).contacts).toHaveLength(1);
});

// "a" offers nothing, since "All" is never suggested.
it.each([
  ['un', ['Unread']],
  ['Needs f', ['Needs follow-up']],
  ['a', []],
  ['', []],
])('offers for %j the filters %j', (query, filters) => {
  expect(searchHome({ ...input, query }).filterTokens).toEqual(filters);
});

// The queries change their nature on the way: "202 keys" begins as a number and goes on as words,
// and "jo ann" gains a second word.
it.each(['the red ladder', '+1 202 555 0188', '202 keys', 'jo ann'])(
  'finds the same for each key of %j as it would afresh',
  (query) => {
    const starts = Array.from(query, (_, place) => query.slice(0, place + 1));
    const typed = starts.map((start) => found(start));
    // Forgetting before each start rules out narrowing, which makes these answers the measure for
    // the typed ones.
    const afresh = starts.map((start) => (forgetHomeSearch(), found(start)));
    expect(typed).toEqual(afresh);
  },
);

// `toBe` asks for the very same array, so sections that are merely equal would fail. The query in
// between shows that more than the latest answer is kept.
it('answers a query from memory until the people change', () => {
  const sectionsOf = (query: string, given = people) =>
    searchHome({ ...input, people: given, query }).sections;
  const first = sectionsOf('key');
  sectionsOf('keys');
  expect(sectionsOf('key')).toBe(first);
  expect(sectionsOf('key', [])).toEqual([]);
});

// An emoji takes two UTF-16 units, so a cut at a fixed offset can fall inside one. In the second
// text "keys " takes 5 units and 47 emoji take 94; one unit more than these 99 would leave half an
// emoji.
it('cuts a snippet without halving an emoji or moving its highlight', () => {
  const long = `${'😀'.repeat(30)} the key ${'😀'.repeat(60)}`;
  expect(marked(snippet(long, long, ['key']))).toBe(
    `…${'😀'.repeat(17)} the [key] ${'😀'.repeat(48)}…`,
  );
  const odd = `keys ${'😀'.repeat(60)}`;
  expect(snippet(odd, odd, ['key']).text).toBe(`keys ${'😀'.repeat(47)}…`);
});
