/*
 * Runs selection and revalidation against a small made-up identity state and context. Ada's two
 * sources are joined by a confirmed assertion, so she stands for a person whose numbers are spread
 * over several records. The tests vary the request, the lines or the state one at a time and check
 * which outcome or failure comes back. The last group makes one choice up front and checks it
 * again after changes.
 */
import type { ContactActionContext, ContactActionReady } from './contactActionRecords';
import { revalidateContactAction, selectContactAction } from './contactActionSelection';
import type {
  ContactIdentitySourceRecord,
  ContactIdentityState,
} from './identity/records/identityState';

const number = '+14155552671';
const other = '+442079460958';

/**
 * Every phone is labelled Work twice and Main once, so that the tests can see repeated labels
 * collapse. The anchor is the id with 'anchor-' in front, which is how requests name a person.
 */
function source(id: string, phones: string[], revision = 1): ContactIdentitySourceRecord {
  return {
    id,
    ownerId: 'owner-1',
    scope: 'local',
    reference: { _tag: 'Manual', contactId: id },
    anchorId: `anchor-${id}`,
    createdAt: 1,
    revision,
    availability: 'active',
    data: {
      displayName: id,
      phones,
      vizezLabels: phones.flatMap((phone) =>
        ['Work', 'Work', 'Main'].map((label) => ({ number: phone, label })),
      ),
      emails: [],
    },
  };
}

/** Ada has two sources, Bob and the owner have one each, Carl's has no number. */
function identity(
  ada: [string[], string[]],
  fields: Partial<ContactIdentityState> = {},
): ContactIdentityState {
  // ada-2 stands before ada-1 on purpose to the effect that the sorted members of a witness differ
  // from the order in the state.
  const sources = [
    source('ada-2', ada[1]),
    source('ada-1', ada[0]),
    source('bob', ['415 555 2671']),
    source('carl', []),
    source('me', [number]),
  ];
  // The single assertion makes ada-1 and ada-2 one person, and the self decision marks 'me' as the
  // owner.
  return {
    ownerId: 'owner-1',
    scope: 'local',
    revision: 1,
    sources,
    anchors: sources.map(({ id, anchorId }) => ({ id: anchorId, sourceId: id, createdAt: 1 })),
    sourceAliases: [],
    assertions: [
      {
        id: 'same',
        leftId: 'ada-1',
        rightId: 'ada-2',
        origin: 'confirmed',
        withdrawn: false,
        createdAt: 1,
        policyVersion: 1,
        leftRevision: 1,
        rightRevision: 1,
        evidence: [],
        beforeLeft: ['ada-1'],
        beforeRight: ['ada-2'],
      },
    ],
    separations: [],
    selfDecisions: [{ sourceId: 'me', value: 'me', revision: 1 }],
    receipts: [],
    ...fields,
  };
}

/**
 * The number depends on the length of the id: 'main' gives +14155554000 and 'second' +14155556000.
 * Ids of equal length would share a number.
 */
const line = (id: string, fields: object = {}) => ({
  id,
  number: `+1415555${id.length}000`,
  label: id,
  country: 'US',
  voice: true,
  sms: true,
  ...fields,
});
/**
 * 'released' is also among the controlled lines, so only the released list can rule it out.
 */
const context = (fields: Partial<ContactActionContext> = {}): ContactActionContext => ({
  ownerId: 'owner-1',
  scope: 'local',
  lines: [line('main')],
  controlledLineIds: ['main', 'second', 'british', 'released'],
  releasedLineIds: ['released'],
  ...fields,
});
const call = { personId: 'anchor-ada-1', action: 'call' as const };
/**
 * Ada's sources give two different numbers here.
 */
const twoNumbers = identity([[number], [other]]);
/**
 * Here they hold one number in two spellings, which becomes a single choice on a US line.
 */
const sameNumber = identity([[number], ['(415) 555-2671']]);

test('the only number of a person is chosen, with what the choice rests on', () => {
  expect(selectContactAction(context(), sameNumber, call)).toEqual({
    _tag: 'Ready',
    target: { action: 'call', lineId: 'main', destination: number },
    witness: {
      ownerId: 'owner-1',
      scope: 'local',
      personId: 'anchor-ada-1',
      lineNumber: line('main').number,
      lineCountry: 'US',
      members: [
        { sourceId: 'ada-1', revision: 1 },
        { sourceId: 'ada-2', revision: 1 },
      ],
    },
    selectedBy: 'only-number',
  });
});

test('among several numbers the owner chooses, seeing where each stands', () => {
  // The preference is for messages and the request is a call, so it settles nothing. The recent
  // number is only suggested.
  const asked = { ...call, recentNumber: other, preferences: { message: other } };
  // The choices are sorted as text, so +1 comes before +44.
  expect(selectContactAction(context(), twoNumbers, asked)).toEqual({
    _tag: 'ChooseNumber',
    ...call,
    lineId: 'main',
    reason: 'multiple-numbers',
    suggestedNumber: other,
    numbers: [
      [number, 'ada-1'],
      [other, 'ada-2'],
    ].map(([each, id]) => ({
      number: each,
      sources: [
        {
          sourceId: id,
          revision: 1,
          reference: { _tag: 'Manual', contactId: id },
          raw: each,
          labels: ['Work', 'Main'],
        },
      ],
    })),
  });
});

// An explicit number wins over a preference. An explicit number the person doesn't have leads to a
// question, even though the preference beside it would have been usable.
test.each([
  [{ number: other, preferences: { call: number } }, { selectedBy: 'explicit' }],
  [{ preferences: { call: other } }, { selectedBy: 'preference' }],
  [
    { number: '+14155552672', preferences: { call: number } },
    { _tag: 'ChooseNumber', reason: 'selected-number-unavailable' },
  ],
  [
    { preferences: { call: '+14155552672' } },
    { _tag: 'ChooseNumber', reason: 'preference-unavailable' },
  ],
  [{ personId: 'anchor-none' }, { _tag: 'NoUsableNumber', reason: 'person-unavailable' }],
  [{ personId: 'anchor-me' }, { _tag: 'NoUsableNumber', reason: 'me' }],
  [{ personId: 'anchor-carl' }, { _tag: 'NoUsableNumber', reason: 'no-phone-number' }],
])('the request with %j gives %j', (fields, outcome) => {
  expect(selectContactAction(context(), twoNumbers, { ...call, ...fields })).toMatchObject(outcome);
});

test('a national number counts only on a line of its country', () => {
  // Bob's number is written 415 555 2671, without a country code. It resolves on the US line and
  // not on the British one.
  const british = { lines: [line('british', { country: 'GB' })] };
  const bob = { ...call, personId: 'anchor-bob' };
  expect(selectContactAction(context(), twoNumbers, bob)).toMatchObject({ _tag: 'Ready' });
  // The lineId is present because the line was settled before his number failed to resolve.
  expect(selectContactAction(context(british), twoNumbers, bob)).toEqual({
    _tag: 'NoUsableNumber',
    ...bob,
    reason: 'no-phone-number',
    lineId: 'british',
  });
});

// In the second case each line fails one condition: no voice, not active, released, and not
// controlled. In the third, the usable second line is offered but doesn't take the default's
// place.
test.each([
  ['two lines', { lines: [line('main'), line('second')] }, 'line-required', ['main', 'second']],
  [
    'lines that cannot be used',
    {
      lines: [
        line('main', { voice: false }),
        line('second', { status: 'suspended' }),
        line('released'),
        line('foreign'),
      ],
    },
    'no-eligible-lines',
    [],
  ],
  [
    'a default line that cannot call',
    { lines: [line('main', { voice: false }), line('second')], defaultLineId: 'main' },
    'line-unavailable',
    ['second'],
  ],
])('with %s the owner is asked for one', (_name, fields, reason, ids) => {
  const outcome = selectContactAction(context(fields), sameNumber, call);
  expect(outcome).toMatchObject({ _tag: 'ChooseLine', ...call, reason });
  // An outcome without lines gives false here, which fails the comparison.
  expect('lines' in outcome && outcome.lines.map(({ id }) => id)).toEqual(ids);
});

// An unknown field, two lines with one id, and a line with an empty id.
test.each([
  [{}, { ...call, more: 1 }, 'InvalidInput'],
  [{ lines: [line('main'), line('main')] }, call, 'InvalidContext'],
  [{ lines: [line('')] }, call, 'InvalidContext'],
])('a request that cannot be trusted: %#', (fields, request, reason) => {
  expect(() => selectContactAction(context(fields), sameNumber, request)).toThrow(
    expect.objectContaining({ _tag: 'ContactActionFailure', reason }),
  );
});

describe('a choice made earlier', () => {
  const ready = selectContactAction(context(), sameNumber, call) as ContactActionReady;

  test('comes back unchanged while it holds', () => {
    // toBe asks for the very same object, not an equal copy.
    expect(revalidateContactAction(context(), sameNumber, ready)).toBe(ready);
  });

  // Only the revision of ada-1 moves from 1 to 2. Her numbers stay the same, yet the earlier
  // choice no longer holds.
  const changedSources = sameNumber.sources.map((each) =>
    each.id === 'ada-1' ? { ...each, revision: 2 } : each,
  );
  // The other two cases leave the contact alone and change the line: a new number under the same
  // id, then a release.
  test.each([
    [{}, { sources: changedSources }, { _tag: 'ChooseNumber', reason: 'contact-changed' }],
    [
      { lines: [line('main', { number: '+14155550123' })] },
      {},
      { _tag: 'ChooseLine', reason: 'line-changed' },
    ],
    [{ releasedLineIds: ['main'] }, {}, { _tag: 'ChooseLine', reason: 'line-unavailable' }],
  ])('is asked for again after a change: %#', (fields, state, outcome) => {
    const current = { ...sameNumber, ...state };
    expect(revalidateContactAction(context(fields), current, ready)).toMatchObject(outcome);
  });

  // The state still belongs to owner-1 and 'local'; the refusal comes from comparing the witness
  // with the context.
  test.each([
    [{ ownerId: 'owner-2' }, 'WrongOwner'],
    [{ scope: 'cloud' as const }, 'WrongScope'],
  ])('belongs to one owner and scope: %j', (fields, reason) => {
    expect(() => revalidateContactAction(context(fields), sameNumber, ready)).toThrow(
      expect.objectContaining({ _tag: 'ContactActionFailure', reason }),
    );
  });
});
