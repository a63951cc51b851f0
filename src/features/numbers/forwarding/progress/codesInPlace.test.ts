/*
 * Checks the rules by which dialed codes and what the service has heard are merged into one record
 * for a number. Cases build that record by folding short code tuples through `codeDialed`, then
 * read it with `callsSentTo` and `heardOn` or pass it to `withCodesHeard`. What they guard is the
 * split between `line`, the target of the last code that turned forwarding on, and `everyCall`,
 * which is a line, null for none, or undefined for unknown.
 */
import type { ForwardingScope, RedirectedNumber, WorkspaceLine } from '@/domain';
import {
  callsSentTo,
  codeDialed,
  codesFromMarks,
  heardOn,
  noCodes,
  withCodesHeard,
} from './codesInPlace';

const number = '+14155550121';

const lineOf = (id: string, source?: Partial<RedirectedNumber>) =>
  ({
    id,
    number: '+12025550143',
    voice: true,
    inbound: true,
    redirectedNumbers: source && [{ lineId: id, number, forwardTypes: [], ...source }],
  }) as unknown as WorkspaceLine;

type Code = [code: string, turns: 'on' | 'off', lineId: string, scope?: ForwardingScope];

/**
 * Starts from `noCodes` and dates the codes by position, so the first is dialed at 1, the second
 * at 2. With `lines` empty nothing heard by the service gets in: the result follows from the codes
 * alone.
 */
const dial = (codes: Code[]) =>
  codes.reduce(
    (known, [code, turns, id, scope = 'missed'], index) =>
      codeDialed(known, {
        code,
        turns,
        scope,
        number,
        lines: [],
        line: lineOf(id),
        carrier: 'us-t-mobile',
        at: index + 1,
      }),
    noCodes,
  );

const everyToA: Code = ['**21*1#', 'on', 'a', 'every'];
const missedToB: Code = ['**61*2#', 'on', 'b'];

// `everyCall` outranks `line`. After `everyToA` and `missedToB` the record's `line` is b, yet its
// `everyCall` is still a, so a is expected. Once ##21# has made `everyCall` null, the answer falls
// to b.
test.each<[string, Code[], string | undefined, boolean]>([
  ['codes for missed calls leave every call where it goes', [everyToA, missedToB], 'a', false],
  ['the code that ends it first', [everyToA, ['##21#', 'on', 'b'], missedToB], 'b', false],
  ['the code that ends it last', [everyToA, missedToB, ['##21#', 'on', 'b']], 'b', false],
  ['a code that ends only missed calls', [everyToA, ['##004#', 'off', 'b']], 'a', false],
  ['a code that ends all, dialed for another line', [everyToA, ['##002#', 'off', 'b']], 'a', true],
  ['missed calls that are ended for another line', [missedToB, ['##004#', 'off', 'a']], 'b', true],
  ['codes of which nothing is known', [['##002#', 'off', 'b']], undefined, false],
])('%s', (_, codes, id, off) => {
  const sentTo = callsSentTo(dial(codes));
  expect([sentTo?.id, Boolean(sentTo?.off)]).toEqual([id, off]);
});

// Both fields must name the line. In the second case `line` is b while `everyCall` is a, so
// neither can tell from silence that the calls have ended.
test('only the one line to which all calls went can hear that they have ended', () => {
  const hearing = (...codes: Code[]) => ['a', 'b'].filter((id) => heardOn(dial(codes), id));
  expect(hearing(everyToA, ['##002#', 'off', 'b'])).toEqual(['a']);
  expect(hearing(everyToA, missedToB, ['##21#', 'off', 'a'])).toEqual([]);
  expect(hearing(['##002#', 'off', 'b'])).toEqual([]);
});

test('a new phone knows what the service has heard, and no more', () => {
  const heard = (source: Partial<RedirectedNumber>, codes = noCodes) =>
    withCodesHeard(codes, number, [lineOf('b'), lineOf('a', source)]);
  expect(heard({})).toBe(noCodes);
  expect(heard({ lastFailedAt: 5 })).toBe(noCodes);
  expect(heard({ lastReceivedAt: 5 })).toMatchObject({ line: { id: 'a' } });
  expect(heard({ lastReceivedAt: 5 }).everyCall).toBeNull();
  const every = heard({ lastReceivedAt: 5, forwardTypes: ['unconditional'] });
  expect(every).toMatchObject({ everyCall: { id: 'a' } });
  // With no `line` known, the record's own scope of 'every' is enough to fill `everyCall`, though
  // the source lists no unconditional forwarding.
  const missedChosen = { ...noCodes, scope: 'every', otherScopeSince: 6 } as const;
  expect(heard({ lastReceivedAt: 5 }, missedChosen)).toMatchObject({ everyCall: { id: 'a' } });

  // Another phone may have sent the calls there since.
  const toB = dial([missedToB]);
  // `toB` dates its line at 1. A call heard at 1 isn't later and gives back the same object; one
  // heard at 2 moves the line to a.
  expect(heard({ lastReceivedAt: 1 }, toB)).toBe(toB);
  expect(heard({ lastReceivedAt: 2 }, toB)).toMatchObject({ line: { id: 'a' } });
});

test('after codes for missed calls, only one that arrives tells that no line gets every call', () => {
  const codes = dial([missedToB]);
  const heard = (lastReceivedAt?: number, turnedOffAt?: number) =>
    withCodesHeard(codes, number, [lineOf('b', { lastReceivedAt, turnedOffAt })]);
  expect(heard().everyCall).toBeUndefined();
  expect(heardOn(heard(), 'b')).toBe(false);
  expect(heard(2).everyCall).toBeNull();
  expect(heardOn(heard(2), 'b')).toBe(true);
  expect(heard(2, 3).everyCall).toBeNull();
});

test('the marks of earlier versions are read as one moment', () => {
  const setup = (marks: object) => JSON.stringify({ stage: 'codes', dialed: [], ...marks });
  // Conditions and ids become NaN and drop out. Of 1700 and 1600 the later counts, and one is
  // added: 1701.
  const superseded = ['busy', '3F2504E0-4F89-11D3-9A0C-0305E82C3301', '1700', '1600'];
  expect(
    codesFromMarks([
      null,
      setup({}),
      setup({ superseded: [] }),
      setup({ superseded, carrier: 'a' }),
    ]),
  ).toEqual({ changedAt: 1701, carrier: 'a' });
  expect(codesFromMarks([setup({})])).toEqual({ changedAt: 0 });
});
