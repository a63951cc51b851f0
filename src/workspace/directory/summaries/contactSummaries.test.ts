/*
 * Checks the summaries from the calls, contacts and groups given to the projector down to the text
 * shown. Most tests use a new projector and look at one result. Two keep a projector across
 * inputs, one to see that objects are reused, the other to see that reuse never leaves a stale
 * answer. The last tests cover the newest line of a contact and the wording of ages.
 */
import {
  call,
  contact,
  daysBefore,
  followUp,
  noon,
  numberOf,
  summaryInputs,
} from '../directory.fixture';
import { createContactSummaries, type SummaryInputs } from './contactSummaries';
import { daysAgo } from './daysAgo';
import { createRecentLines } from './recentLines';

/**
 * Each use makes a new projector, so nothing remembered from another case can affect the result.
 */
const summarize = (fields: Partial<SummaryInputs>) =>
  createContactSummaries()(summaryInputs(fields));
const byAssistant = { mode: 'delegate' } as const;
const yesterday = { createdAt: daysBefore(1) };

// The number cases test the filing by digits. "020 7946 0733" is filed without its zero as
// 2079460733, which +442079460733 ends with. "(773) 555-0164" is also an ending of +447735550164,
// but once read it is another number, so the subtitle stays empty. The short "12" is passed over
// and the contact's second number still matches.
test.each([
  [{}, [call('a', 1, yesterday)], 'Talked yesterday'],
  [{}, [call('a', 1, { durationSeconds: 0 })], ''],
  [{}, [call('a', 1, { status: 'no-answer' })], ''],
  [{}, [call('a', 1, yesterday), call('b', 1, byAssistant)], 'Assistant call today'],
  [{}, [call('a', 1, { ...byAssistant, participation: 'owner_active' })], 'Talked today'],
  [{ organization: ' Acme ' }, [call('a', 1)], 'Acme · talked today'],
  [{ organization: 'Acme', relationship: 'Boss' }, [call('a', 1)], 'Acme · Boss'],
  [{ vizezNumbers: ['12', '(202) 200-0001'] }, [call('a', 1)], 'Talked today'],
  [
    { vizezNumber: '020 7946 0733' },
    [call('a', 1, { destination: '+442079460733' })],
    'Talked today',
  ],
  [{ vizezNumber: '(773) 555-0164' }, [call('a', 1, { destination: '+447735550164' })], ''],
  [{ vizezNumber: '(202) 200-0001 ext. 204' }, [call('a', 1)], 'Talked today'],
  [
    { vizezNumber: '(773) 555-0164' },
    [call('a', 1, { destination: '+17735550164', lineId: 'home' })],
    'Talked today',
  ],
])('a contact with %j and calls %# reads well', (fields, calls, subtitle) => {
  expect(summarize({ contacts: [contact(1, fields)], calls }).get('c1')?.subtitle).toBe(subtitle);
});

test('a summary has the last call, the newest line and the follow-ups that still matter', () => {
  // "first" and "tie" are equally new, and the one listed earlier wins. Of the follow-ups that are
  // done, the one given 8 falls outside the seven days and the one given 6 inside. The recent line
  // is used before that of the last call.
  const summary = summarize({
    calls: [call('old', 1, yesterday), call('first', 1), call('tie', 1)],
    followUps: [
      followUp('old', 'done', 8),
      followUp('first', 'pending'),
      followUp('tie', 'done', 6),
    ],
    recentLines: new Map([['c1', 'home']]),
  }).get('c1');
  expect(summary).toMatchObject({
    lastCallId: 'first',
    line: { label: 'Home' },
    badge: '1 follow-up',
    recentlyDone: [{ callId: 'tie' }],
  });
});

test('the calls and groups of an office are not those of who has an extension there', () => {
  // Both contacts hold the office number, but only the first has it without an extension, so it
  // alone gets the call and the group.
  const ana = contact(2, { vizezNumber: '202 200 0001 ext. 204' });
  const group = { id: 'g', name: 'Clients' };
  const groups = [{ ...group, numbers: [numberOf(1)] }];
  const summaries = summarize({ contacts: [contact(1), ana], calls: [call('a', 1)], groups });
  expect([...summaries.values()]).toMatchObject([
    { lastCallId: 'a', groups: [group] },
    { lastCallId: undefined, groups: [] },
  ]);
  // With no other holder there is nothing to decide between, so the extension's contact gets the
  // group.
  const alone = summarize({ contacts: [ana], groups });
  expect(alone.get('c2')?.groups).toEqual([group]);
});

test('the calls of a number that two hold belong to neither, while its group lists both', () => {
  const summaries = summarize({
    contacts: [contact(1), contact(2, { vizezNumber: '202 200 0001' })],
    calls: [call('a', 1)],
    groups: [{ id: 'g', name: 'Family', numbers: [numberOf(1)] }],
  });
  // Two equal holders leave `ownerOf` without an answer, whereas `groupsOf` takes all the holders
  // it finds.
  const each = { lastCallId: undefined, groups: [{ id: 'g', name: 'Family' }] };
  expect([...summaries.values()]).toMatchObject([each, each]);
});

test('what says the same stays the same object', () => {
  const project = createContactSummaries();
  const inputs = summaryInputs({ calls: [call('a', 1), call('b', 2)] });
  const first = project(inputs);
  // The calls are new objects with the same content, and the added one belongs to no contact, so
  // no summary differs.
  expect(project({ ...inputs, calls: [call('a', 1), call('b', 2), call('stranger', 9)] })).toBe(
    first,
  );
  // The changed contact list makes every contact be looked at again; the equal results must still
  // give the old map.
  expect(project({ ...inputs, contacts: [contact(1, { note: 'New' }), contact(2)] })).toBe(first);

  const next = project({ ...inputs, calls: [call('a', 1), call('b', 2, yesterday)] });
  // The map is new because of c2, but c1 keeps its object.
  expect(next.get('c1')).toBe(first.get('c1'));
  expect([first, next].map((map) => map.get('c2')?.talked)).toEqual([
    'talked today',
    'talked yesterday',
  ]);
});

test('after any row of changes it gives what a fresh projector gives', () => {
  let seed = 7;
  // Repeatable pseudo-random whole numbers from 0 to limit - 1, so a failure can be run again.
  // From 7 the first seed is 337,897, which modulo the nine changes is 1: the first step drops a
  // call.
  const below = (limit: number) => (seed = (seed * 48_271) % 2_147_483_647) % limit;
  // The place may equal the length, and then nothing is removed; an empty list is fine too.
  const drop = <Item>(list: readonly Item[]) => list.toSpliced(below(list.length + 1), 1);
  const changes: ((inputs: SummaryInputs, id: string) => Partial<SummaryInputs>)[] = [
    ({ calls }, id) => ({
      calls: [call(id, below(6), { createdAt: daysBefore(below(9)) }), ...calls],
    }),
    ({ calls }) => ({ calls: drop(calls) }),
    ({ contacts }) => {
      // Five contacts draw from six numbers, so shared numbers, and owners that come and go, turn
      // up often.
      const fields = { vizezNumber: numberOf(below(6)), organization: ['', 'Acme'][below(2)] };
      const edited = contact(below(5), fields);
      return { contacts: [...contacts.filter(({ id }) => id !== edited.id), edited] };
    },
    ({ contacts }) => ({ contacts: below(3) ? contacts : drop(contacts) }),
    ({ calls }) => ({ followUps: drop(calls).map(({ id }) => followUp(id, 'pending')) }),
    () => ({ groups: [{ id: 'g', name: 'Family', numbers: [numberOf(below(6))] }] }),
    () => ({ recentLines: new Map([[`c${below(5)}`, ['work', 'home'][below(2)]!]]) }),
    ({ now }) => ({ now: now + 86_400_000 }),
    () => ({ lines: drop(summaryInputs().lines) }),
  ];
  const project = createContactSummaries();
  let inputs = summaryInputs();
  for (let step = 0; step < 1500; step += 1) {
    inputs = { ...inputs, ...changes[below(changes.length)]!(inputs, `call-${step}`) };
    // Whatever the kept projector remembers must not show: a new one, given only the present
    // inputs, has to agree after each step.
    expect(project(inputs)).toEqual(createContactSummaries()(inputs));
  }
});

test('a contact with two numbers was last in touch on the line of the newer conversation', () => {
  const on = (lineId: string) => ({ contact: contact(1), conversations: [{ lineId }] });
  // The people come newest first, so "work" is set and the later "home" for the same contact is
  // passed over.
  expect(createRecentLines()([on('work'), on('home')])).toEqual(new Map([['c1', 'work']]));
});

// The cases stand at the edges between units: 34 / 7 = 4.86 gives 5 weeks, 35 / 30.4 = 1.15 gives
// 1 month, and 548 / 365 = 1.501 just rounds up to 2 years. A time still to come counts as today.
test.each([
  [-1, 'today'],
  [6, '6 days ago'],
  [7, '1 week ago'],
  [34, '5 weeks ago'],
  [35, '1 month ago'],
  [364, '12 months ago'],
  [365, '1 year ago'],
  [548, '2 years ago'],
])('%i days back is %s', (days, text) => {
  expect(daysAgo(daysBefore(days), noon)).toBe(text);
});
