/*
 * Tests Home's rows together with what feeds them: unread counts, follow-ups, the reuse of
 * entries, the strip of contacts and the ownership labels. One set of people is made from calls
 * and texts at the top and shared by several groups of tests. A case then lays its own filter,
 * query or lines over the default context and looks at the rows that come out.
 */
import {
  type CallFollowUp,
  conversationKey,
  createAssignmentPolicy,
  type InboxAssignment,
} from '@/domain';
import { ana, ben, call, contact, london, noon, text, work } from '../records.fixture';
import { pendingFollowUpFor, unreadMessages } from './attention';
import { nobodySaved } from '../contacts/savedNames';
import { contactsStrip } from './contactsStrip';
import { createRowReuse, type HomeRowContext } from './homeEntries';
import {
  homeRowTitle,
  personRows,
  resumedConversation,
  showsUnreadMessage,
  spokenRowName,
} from './homeRow';
import {
  accountLineCaption,
  homeOwnershipCounts,
  type HomeOwnershipView,
  rowAttribution,
} from './ownership';
import { everyone, peopleOf } from './people.fixture';

// Ana missed the owner on Work and texted later on both lines; Ben's call lies between.
const people = peopleOf(
  [
    text({ id: 'a1', createdAt: noon - 50 }),
    text({ id: 'a2', lineId: london.id, createdAt: noon - 2 }),
    text({ id: 'a3', lineId: london.id, createdAt: noon - 1, text: 'Are you there?' }),
  ],
  [
    call({ id: 'missed', status: 'no-answer', createdAt: noon - 40 }),
    call({ id: 'ben', destination: ben, name: ben, direction: 'outgoing', createdAt: noon - 20 }),
  ],
  [contact('Ana', { vizezNumber: ana })],
);
/**
 * Whatever the case gives replaces the same field of the default context; the rest stays.
 */
const rowsWith = (context: Partial<HomeRowContext>) =>
  personRows(people, { ...everyone, ...context });

describe('a person’s row', () => {
  // Ana's London texts are newest, so preview, line and voice come from that conversation, while
  // the 3 in her title also counts a1 on Work.
  it('shows their newest conversation and counts all of them', () => {
    const [first, second] = rowsWith({});
    expect(first).toMatchObject({
      key: 'contact:ana',
      preview: 'Are you there?',
      lineFull: 'To +44 20 7946 0100',
      voiceAvailable: false,
      lines: [{ id: london.id }, { id: work.id }],
    });
    expect(second).toMatchObject({ line: 'From Work · ••0100', voiceAvailable: true });
    expect(rowsWith({}).map(homeRowTitle)).toEqual(['Ana (3)', '(202) 555-0188']);
  });

  it('shows, counts and is ordered by what passes the filter', () => {
    // Ana's London conversation has no call and drops out. Her row falls back to Work, last active
    // at noon - 40, so Ben's call at noon - 20 now stands above it.
    const rows = rowsWith({ filter: 'Calls' });
    expect(rows.map(homeRowTitle)).toEqual(['(202) 555-0188', 'Ana']);
    // Text a1 on Work is still unread, though the row shows the missed call that came after it.
    expect(rows[1]).toMatchObject({ missed: true, unread: true, latestAt: noon - 40 });
    expect(showsUnreadMessage(rows[1]!)).toBe(false);
  });

  // The key is the id of Ben's call. The cast allows a follow-up with no more than the fields
  // needed here.
  const followUps = new Map([['ben', { status: 'pending', text: 'Send it' } as CallFollowUp]]);
  // Unsaved Ben is named by his number, so that is what the rows are expected to give for him.
  it.each<[Partial<HomeRowContext>, string[]]>([
    [{ filter: 'Unread' }, ['Ana']],
    [{ filter: 'Missed' }, ['Ana']],
    [{ filter: 'Needs follow-up' }, []],
    [{ filter: 'Needs follow-up', followUpFor: pendingFollowUpFor(followUps) }, [ben]],
    [{ query: '0188' }, [ben]],
  ])('is there or not by %o', (context, names) => {
    expect(rowsWith(context).map(({ name }) => name)).toEqual(names);
  });

  it('names a line that is gone, and offers no call from it', () => {
    const gone = { lines: [], historicalLines: [work] };
    expect(rowsWith(gone)[1]).toMatchObject({ line: 'From Work · ••0100', voiceAvailable: false });
    // With the line in neither list, its bare number is shown as it was recorded.
    expect(rowsWith({ lines: [] })[0]?.lineFull).toBe(`To ${work.number}`);
    expect(rowsWith({ directCalling: false })[1]?.voiceAvailable).toBe(false);
  });

  // A short code, a sender's name and a withheld number can all head a row, but none can be called
  // back.
  it.each(['72975', 'HSBC', 'anonymous'])('offers no call to %s', (from) => {
    const [row] = personRows(peopleOf([text({ from })], []), everyone);
    expect(row).toMatchObject({ number: from, voiceAvailable: false });
  });

  it('shows a call under way first when asked to', () => {
    // The text is a moment newer than the call, so without liveFirst the text would be the one
    // shown.
    const talking = peopleOf([text({ createdAt: noon + 1 })], [call({ status: 'in-progress' })]);
    const live = (liveFirst: boolean) =>
      personRows(talking, { ...everyone, liveFirst })[0]?.previewLine.live;
    expect([live(false), live(true)]).toEqual([false, true]);
  });

  it('opens the conversation with a half-written reply', () => {
    const [row] = rowsWith({});
    const older = people[0]!.conversations[1]!;
    const opened = (drafts: Record<string, string>) =>
      resumedConversation(row!, people, drafts, [work, london, { id: 'new' }])?.lineId;
    // Drafts are found by conversation key. One on the older Work conversation wins over the newer
    // London one, but a draft of mere spaces does not count.
    expect(opened({ [older.key]: 'See you' })).toBe(older.lineId);
    expect(opened({ [older.key]: '  ' })).toBe(london.id);
    // A draft can also open a line on which no conversation with Ana exists yet, provided the line
    // is among those given; 'gone' is not, so London opens.
    expect(opened({ [conversationKey('new', ana)]: 'See you' })).toBe('new');
    expect(opened({ [conversationKey('gone', ana)]: 'See you' })).toBe(london.id);
    expect(resumedConversation(row!, [], {}, [work])).toBeUndefined();
  });
});

it('keeps the entries that a change leaves as they were', () => {
  const reuse = createRowReuse();
  const before = reuse(people, everyone);
  // A new context object makes the entries be built again, but equal ones are swapped for the old,
  // and so the list is too.
  expect(reuse([...people], { ...everyone })).toBe(before);
  // Ana's count drops from 3 to 0 and gives her a new entry. Ben's was 0 already, so his stays.
  const after = reuse(people, { ...everyone, unreadCount: () => 0 });
  expect(after[0]).not.toBe(before[0]);
  expect(after[1]).toBe(before[1]);
});

it('counts the texts beyond the marker that were not read here', () => {
  // The ids run from 0 to 4. The marker covers text 0 by time and text 2 by id; text 1 has the
  // marker's time but is not named there, which leaves 1, 3 and 4 unread. Reading 4 here makes it
  // two.
  const incoming = [1, 2, 2, 3, 4].map((at, id) => text({ id: `${id}`, createdAt: at }));
  const marker = { lineId: work.id, peer: ana, through: 2, idsAtThrough: ['2'] };
  expect(unreadMessages({ incoming })).toBe(5);
  expect(unreadMessages({ incoming }, marker)).toBe(3);
  expect(unreadMessages({ incoming }, marker, ['4'])).toBe(2);
});

it('fills the strip with favourites, and then with the contacts in the rows', () => {
  const rows = rowsWith({});
  const strip = (...names: string[]) =>
    contactsStrip(
      rows,
      names.map((name) => contact(name)),
      nobodySaved,
      2,
    ).map(({ name, favourite }) => (favourite ? `${name}*` : name));
  // With room for two, Cy leaves a place for Ana. Ana as favourite is not repeated from her row,
  // and Ben is no contact, so she stands alone. Of three favourites the last is cut.
  expect([strip('Cy'), strip('Ana'), strip('Cy', 'Di', 'Ed')]).toEqual([
    ['Cy*', 'Ana'],
    ['Ana*'],
    ['Cy*', 'Di*'],
  ]);
});

test('a further number of somebody has a row of its own, which says which it is', () => {
  const saved = contact('Ana', { vizezNumber: ana, vizezNumbers: [ana, ben] });
  const rows = personRows(peopleOf([text(), text({ peer: ben })], [], [saved]), everyone);
  const shown = rows.map((row) => [homeRowTitle(row), spokenRowName(row), row.number]);
  expect(shown).toEqual([
    ['Ana', 'Ana', ana],
    ['Ana · ••0188', 'Ana, ••0188', ben],
  ]);
  // Both rows belong to the one contact, so the strip takes the first and skips the second.
  expect(contactsStrip(rows, [], nobodySaved)).toHaveLength(1);
});

describe('in a business account', () => {
  // Both lines are shared, and the owner has claimed just Ben's conversation on Work. Ana's two
  // conversations therefore remain unassigned.
  const policy = createAssignmentPolicy({
    claims: [{ lineId: work.id, peer: ben, membershipId: 'me', isYou: true }],
    allocations: [work, london].map(({ id }) => ({
      id,
      lineAssignmentId: id,
      audience: { kind: 'shared' },
      startedAt: 0,
    })),
  });
  const view = (filter: HomeOwnershipView['filter']): HomeOwnershipView => ({
    filter,
    // The policy calls the other party's number `peer`, so the conversation's number is passed
    // under that name.
    assign: ({ lineId, number }, attention) => policy.assign({ lineId, peer: number, attention }),
  });

  it.each([
    ['All', ['Unassigned', 'You took it']],
    ['Mine', ['You took it']],
    ['Unassigned', ['Unassigned']],
  ] as const)('%s shows %j', (filter, labels) => {
    const rows = rowsWith({ ownership: view(filter) });
    expect(rows.map(({ attribution }) => attribution?.label)).toEqual(labels);
  });

  it('counts people, not conversations', () => {
    // Ana's two unassigned conversations count once. The view is set to Mine, and unassigned
    // people are counted all the same.
    expect(homeOwnershipCounts(people, view('Mine'), everyone)).toEqual({ mine: 1, unassigned: 1 });
  });

  const claim = { kind: 'member', source: 'claim', membershipId: 'other' } as const;
  // A label needs both a claim and a name, of which the first word is used after trimming. An
  // assignment that comes from the line gets none.
  it.each<[InboxAssignment, string | undefined]>([
    [{ ...claim, name: '  Priya Raman ' }, 'Priya took it'],
    [claim, undefined],
    [{ ...claim, name: 'Priya', source: 'line' }, undefined],
    [{ kind: 'none' }, undefined],
  ])('%o reads %s', (assignment, label) => {
    expect(rowAttribution(assignment)?.label).toBe(label);
  });

  it('names the line only when there is no other', () => {
    expect([[work], [london], [work, london], []].map(accountLineCaption)).toEqual([
      'Work · (415) 555-0100',
      '+44 20 7946 0100',
      undefined,
      undefined,
    ]);
  });
});
