/*
 * Checks how a caller is headed, named, quoted and put on a card, from plain records and a fixed
 * time. The card tests rest on `noon` as the present and count back from it in hours, so the
 * limits of a day and of 14 days can be hit exactly. The tables put the fallbacks side by side:
 * saved name, stated name, number, then the words for an unknown caller.
 */
import { accountNames, nobodySaved } from '../contacts/savedNames';
import { ana, ben, contact, intake, noon, record, work } from '../records.fixture';
import { callerCards, callerNote } from './callerCards';
import { callerFacts } from './callerFacts';
import { speakerName } from './callerNames';
import { callIdentity } from './callIdentity';
import { intakeRows, intakeStatusLine } from './intake';

/**
 * How `ana` reads once formatted for the screen.
 */
const number = '(202) 555-0123';
const HOUR = 3_600_000;

test.each<[Parameters<typeof callIdentity>, object]>([
  [
    ['ana maria ruiz', ana, 'Acme', { groups: ['Clients'] }],
    { initials: 'AM', detail: `Acme · ${number}`, subtitle: 'Acme · Clients', caller: 'contact' },
  ],
  [['Ana', ana], { subtitle: number, contactDetail: '' }],
  [['Ana', ana, 'Acme', { objective: '\n Book a table \nfor two' }], { subtitle: 'Book a table' }],
  [
    [ana, ana, undefined, { intake: intake({ caller_name: ' Jo ', organization: 'Acme' }) }],
    { title: 'Jo · Acme', number, subtitle: `${number} · Not in contacts`, caller: 'unknown' },
  ],
  [
    ['', ana, undefined, { intake: intake({ caller_name: null, organization: 'Acme' }) }],
    { title: number, number: undefined, subtitle: 'Not in contacts' },
  ],
  [['(202) 555-0123', ana], { title: number, initials: undefined, caller: 'unknown' }],
  [
    ['anonymous', 'anonymous', undefined, { intake: intake({ caller_name: 'Jo' }) }],
    { title: 'Jo', number: undefined, subtitle: 'Not in contacts', caller: 'unknown' },
  ],
  [['unknown', 'unknown'], { title: 'Unknown caller', initials: undefined, caller: 'unknown' }],
  [['Unknown caller', ''], { title: 'Unknown caller', initials: undefined, caller: 'unknown' }],
])('the caller %j is headed %j', (given, shown) => {
  // An unknown caller's identity has no `initials` key, and `number` may be absent too.
  // `toMatchObject` fails on a missing key even where undefined is expected, so both are laid
  // underneath first.
  expect({ number: undefined, initials: undefined, ...callIdentity(...given) }).toMatchObject(
    shown,
  );
});

test.each([
  [' Ana Maria Ruiz ', 'Ana'],
  [number, 'Caller'],
  ['Unknown caller', 'Caller'],
])('"%s" speaks as %s', (name, short) => expect(speakerName(name)).toBe(short));

describe('what a caller said', () => {
  // The fields are out of order on purpose, and the null deadline stands for a question the caller
  // declined. Fields left out here must not turn up as rows.
  const said = intake(
    {
      urgency: 'high',
      deadline: null,
      callback_number: ana,
      reason: 'A leak',
      organization: 'Acme',
    },
    { callbackConfirmed: true },
  );

  test('is listed in the order of the questions', () => {
    expect(intakeRows(said).map(({ label, value }) => `${label}: ${value}`)).toEqual([
      'Organization: Acme',
      `Call back on: ${number} (confirmed)`,
      'Reason: A leak',
      'Urgency: High',
      'Deadline: Declined to say',
    ]);
  });

  // The reason is dropped because the screen has it as a heading, the deadline because it was
  // declined. The organization goes only when the title already holds it beside the stated name.
  test('gives as facts what the screen does not show elsewhere', () => {
    const facts = [`Call back on ${number} (confirmed)`, 'Urgency: High'];
    expect(callerFacts(record({ intake: said }), true)).toEqual(facts);
    expect(callerFacts(record({ intake: said }), false)).toEqual(['Acme', ...facts]);
  });

  // The patterns are anchored because the same "As told by the caller" sentence also follows the
  // longer openings. In the fourth row the owner's having joined outweighs a message that was left
  // unfinished.
  test.each([
    [{}, {}, /^As told by the caller\./],
    [{ amendedAt: 1 }, {}, /^Changed by the caller/],
    [{ status: 'collecting' }, {}, /^Incomplete/],
    [{ status: 'collecting' }, { participation: 'owner_active' }, /^As told by the caller\./],
    [{ status: 'collecting' }, { status: 'in-progress' }, /^Taking a message/],
  ] as const)('with %j, in a call that is %j, stands as %s', (state, fields, line) => {
    expect(intakeStatusLine({ ...said, ...state }, record(fields))).toMatch(line);
  });
});

describe('caller cards', () => {
  const ago = (hours: number) => noon - hours * HOUR;

  test('put favourites first, with the newest note and the rings of the last day', () => {
    // The call of 30 hours ago is too old for a ring but still gives the note, from its details
    // since the reason was declined. Of the six later rings the oldest is cut. The last three
    // calls get no card: one is exactly 14 days old, one is still ringing, one has a number
    // without a plus.
    const calls = [
      record({ createdAt: ago(30), intake: intake({ reason: null, details: 'A\n leak' }) }),
      ...[6, 5, 4, 3, 2, 1].map((hours) => record({ createdAt: ago(hours), name: 'Ana' })),
      record({ destination: '+12025550111', createdAt: ago(14 * 24) }),
      record({ destination: '+12025550112', status: 'ringing' }),
      record({ destination: '7726' }),
    ];
    const groups = [{ name: 'Family', numbers: [ben] }];
    // Saved with spaces around the name and a number in display form; the card must carry the
    // trimmed name and the international number.
    const saved = [contact(' Ben ', { vizezNumber: '(202) 555-0188' })];
    const names = accountNames({ contacts: saved, lines: [work] });
    expect(callerCards({ names, favourites: saved, groups, calls, now: noon })).toStrictEqual([
      { number: ben, name: 'Ben', favourite: true, group: 'Family' },
      {
        number: ana,
        name: 'Ana',
        note: 'A leak',
        noteAt: ago(30),
        rings: [1, 2, 3, 4, 5].map(ago),
      },
    ]);
  });

  test('call no office a favourite for somebody who has an extension there', () => {
    // Cy shares the first number with an office, through an extension. It must not count as Cy's
    // favourite, so a call from it gets the office's name and comes after Cy's own number.
    const cy = contact('Cy', { vizezNumbers: [`${ana} ext. 7`, ben] });
    const contacts = [cy, contact('Hall Ltd', { vizezNumber: ana })];
    const names = accountNames({ contacts, lines: [work] });
    const cards = callerCards({ names, favourites: [cy], calls: [record()], now: noon });
    expect(cards).toMatchObject([{ number: ben, favourite: true }, { name: 'Hall Ltd' }]);
    // `toMatchObject` lets extra keys pass, so the missing mark needs a check of its own.
    expect(cards[1]).not.toHaveProperty('favourite');
  });

  test('stop at the 60 newest callers', () => {
    // Number +69 called one hour ago and +0 seventy hours ago. Newest first, the 60th card is 69 -
    // 59 = 10.
    const calls = Array.from({ length: 70 }, (_, n) =>
      record({ destination: `+${n}`, createdAt: ago(70 - n) }),
    );
    const cards = callerCards({ names: nobodySaved, favourites: [], calls, now: noon });
    expect([cards.length, cards.at(-1)?.number]).toEqual([60, '+10']);
  });

  const x = (count: number) => 'x'.repeat(count);
  // The limit is 120 with the ellipsis. A space at 40 is too early to cut at, so 40 + 1 + 78
  // characters stay; a space at 100 is late enough. In the last row a cut at 119 would split the
  // first emoji, which takes two units, so it goes whole.
  test.each([
    [x(120), x(120)],
    [`${x(40)} ${x(89)}`, `${x(40)} ${x(78)}…`],
    [`${x(100)} ${x(29)}`, `${x(100)}…`],
    [`${x(118)}😀😀`, `${x(118)}…`],
  ])('cut a long note (%#)', (reason, note) => {
    expect(callerNote([record({ intake: intake({ reason }) })], ana, noon)?.text).toBe(note);
  });
});
