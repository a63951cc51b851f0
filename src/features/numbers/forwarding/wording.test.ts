/*
 * Pins the texts and choices of the forwarding flow from setup to turning off, mostly as tables of
 * input and expected result. The functions are called directly, with no rendering. The tests share
 * one cell number, one line number and the view helper, which fills in a redirect test around the
 * few fields that matter to a case.
 */
import {
  forwardingCodePlan,
  forwardingRingTimes,
  forwardingTurnOff,
  type RedirectTestView,
} from '@/domain';
import { beforeRows, voicemailInput } from './before/beforeWording';
import { cardStates, withEveryCallEnded } from './codes/codeWording';
import { platform } from './kit/look';
import { openCallSettings } from './phoneHandOffs';
import { carrierChoiceRows, ringTimeChoice, ringTimeOptions } from './setup/setupChoices';
import { stageEyebrow } from './setup/stageWording';
import { failedPage } from './test-calls/failedPage';
import { testDiagnosis } from './test-calls/testDiagnosis';
import { conditionRow, testTimeline } from './test-calls/testProgress';
import { offCheckStatus, offPage } from './turn-off/offWording';

/**
 * Assertions below rely on the last four digits of these two: 0121 for the cell and 0187 for the
 * line.
 */
const cell = '+14155550121';
const line = '+12025550187';

/**
 * A running test that began at 0 and has 45 seconds; the given fields override these defaults.
 */
const view = (fields: Partial<RedirectTestView>): RedirectTestView => ({
  id: 'test',
  status: 'running',
  startedAt: 0,
  deadlineAt: 45_000,
  message: '',
  ...fields,
});

// A wanted 25 is kept where the list has it. With only 5 on offer it becomes 20, and 7 becomes 20
// even though the list contains it.
test('the choices stay within what the carrier and the catalog have', () => {
  expect([ringTimeChoice([5, 25], 25), ringTimeChoice([5], 25), ringTimeChoice([7], 7)]).toEqual([
    25, 20, 20,
  ]);
  expect(ringTimeOptions(forwardingRingTimes('jp-docomo'))).toEqual([5, 10, 15, 20, 25, 30]);
  const ids = (number: string, suggested?: string[]) =>
    carrierChoiceRows(number, suggested).map(({ id }) => id);
  // The suggested 'none' gets no row, and standard-gsm stays last although it was suggested first.
  expect(ids(cell, ['standard-gsm', 'us-verizon', 'none'])).toEqual([
    'us-verizon',
    'us-t-mobile',
    'us-att',
    'standard-gsm',
  ]);
  expect(ids('+4915112345678')).toEqual(['de-telekom', 'de-vodafone', 'de-o2', 'standard-gsm']);
  // Card a is open although it is in the list, because it is also the one passed last; b has to
  // wait.
  expect(cardStates([{ id: 'a' }, { id: 'b' }], ['a'], 'a')).toEqual(['open', 'waiting']);
  expect(stageEyebrow('codes')).toBe('Forwarding · 3 of 4');
});

// The last column is the code that ends forwarding of every call. It is undefined where none is to
// be dialed: when the new scope is itself 'every', or on us-google-voice.
test.each([
  ['us-t-mobile', 'missed', '##21#'],
  ['us-verizon', 'missed', '*73'],
  ['us-t-mobile', 'every', undefined],
  ['us-google-voice', 'missed', undefined],
] as const)('on %s, every call forwarded before and now %s: %s', (carrierId, scope, code) => {
  // Starts from an empty list of cards, so any card in the result was added by withEveryCallEnded.
  const codesToDial = (inPlace: object, dialed: string[] = []) =>
    withEveryCallEnded([], carrierId, { scope, dialed }, { changedAt: 1, ...inPlace });
  const sentTo = { id: 'line', number: line, since: 1 };
  const first = { cards: code ? [{ id: 'every-call-off', code }] : [] };
  expect(codesToDial({ line: sentTo, everyCall: sentTo })).toEqual(first);
  // It stays, as the carrier may have refused it.
  expect(codesToDial({ line: sentTo }, ['every-call-off'])).toEqual(first);
  // A null everyCall means that none is in place, so no card appears on any carrier. When the
  // field is left out, as in the next check, the code is looked for in the note instead.
  expect(codesToDial({ line: sentTo, everyCall: null })).toEqual({ cards: [] });
  expect(codesToDial({ line: sentTo }).note ?? '').toContain(code ?? '');
});

test('the preparations depend on the phone and the carrier', () => {
  // Joins each row's id and check into one string, so a failure shows the order and the state
  // together.
  const checks = (context: { pixel: boolean; verizon: boolean; voicemail?: string }) =>
    beforeRows({ platform, line, ...context }).map(({ id, check }) => `${id} ${check}`);
  expect(checks({ pixel: false, verizon: true })).toEqual(['contact toggle']);
  expect(checks({ pixel: true, verizon: false, voicemail: cell })).toEqual([
    'vizez-feature none',
    'contact toggle',
    'voicemail done',
  ]);
});

// A national number takes the country code of the owner's number: 07836 121121 loses its 0 and
// gains +44. Invisible direction marks around a pasted number are dropped. What doesn't fit the
// owner's country, such as 07802 090100 for a US cell, is only trimmed, and the short 121 stays as
// it is.
test.each([
  ['(805) 637-7243', cell, '+18056377243'],
  ['1 805 637 7243', cell, '+18056377243'],
  ['(055) 555-0100', cell, '+10555550100'],
  ['\u202a+44 20 7946 0000\u202c', cell, '+442079460000'],
  [' 07802 090100 ', cell, '07802 090100'],
  ['07836 121121', '+447911123456', '+447836121121'],
  ['7836 121121', '+447911123456', '+447836121121'],
  ['121', '+447911123456', '121'],
])('the voicemail number "%s" of %s is %s', (typed, owner, number) => {
  expect(voicemailInput(typed, owner)).toBe(number);
});

test.each([
  [0, 'settings'],
  [1, 'vizez'],
  [2, undefined],
])('with %i pages missing the call settings open as %s', async (missing, opened) => {
  let tried = 0;
  // The first calls reject, as many as are missing. With 1 missing, 0 < 1 rejects and 1 < 1 is
  // false, so the second page opens. With 2 missing the result is undefined, so no third launch
  // may be tried, as that one would succeed.
  const launch = () => (tried++ < missing ? Promise.reject(new Error('None')) : Promise.resolve());
  expect(await openCallSettings(launch)).toBe(opened);
});

// Columns are the test's fields, the diagnosis, the status of the condition's row and the start of
// the turn-off message. A working test with the reason 'other-condition' still counts as failed.
// An answer without a reason is diagnosed as voicemail, yet turning off reports that it couldn't
// check. An answer at 8600 ms is told as 9 sec.
test.each<[Partial<RedirectTestView>, string | undefined, string, RegExp]>([
  [{ status: 'working' }, undefined, 'works', /^Calls still reach/],
  [{ status: 'working', reason: 'other-condition' }, 'other-condition', 'failed', /^Calls still/],
  [{ status: 'answered', reason: 'voicemail' }, 'voicemail', 'failed', /^Forwarding is off/],
  [{ status: 'answered' }, 'voicemail', 'failed', /^We couldn’t check/],
  [{ status: 'answered', reason: 'picked-up', answeredAt: 8600 }, 'picked-up', 'failed', /9 sec/],
  [{ status: 'not-reaching' }, 'not-reaching', 'failed', /^Forwarding is off/],
  [{ status: 'interrupted', reason: 'canceled' }, undefined, 'untested', /^We couldn’t check/],
  [{ status: 'failed', reason: 'loop' }, 'loop', 'failed', /^We couldn’t check/],
  [{ status: 'failed', reason: 'transport' }, 'couldnt-start', 'failed', /^We couldn’t check/],
  [{ status: 'stopping' }, undefined, 'stopping', /^Calling your phone/],
])('the test %j is diagnosed as %s, and its row is %s', (fields, diagnosis, status, offCheck) => {
  const test = view(fields);
  expect(testDiagnosis(test)).toBe(diagnosis);
  expect(conditionRow({ condition: 'no-answer', test, verified: [], now: 0 }).status).toBe(status);
  const { error, notice } = offCheckStatus(test);
  expect(error ?? notice).toMatch(offCheck);
});

// A dial due at 14,200 ms is 14.2 seconds away and is rounded up to 15. Once the call was dialed
// or the test has ended, the label ends in the cell's last digits instead.
test('the wait for the dial counts only while the test runs', () => {
  const waiting = view({ condition: 'unreachable', dialAt: 14_200 });
  const calling = (test: RedirectTestView) => testTimeline(test, cell, 0)[0]?.label;
  expect(calling(waiting)).toBe('Calling in 15 sec');
  expect(calling({ ...waiting, dialedAt: 0 })).toMatch(/0121$/);
  expect(calling({ ...waiting, status: 'interrupted', finishedAt: 3000 })).toMatch(/0121$/);
});

// The states are those of the four steps in order. A test that never got through to dialing leaves
// its second step at 'next', while one interrupted after the dial marks that step as failed.
test.each<[Partial<RedirectTestView>, string]>([
  [{ status: 'failed', reason: 'transport' }, 'failed next failed next'],
  [{ status: 'interrupted', dialedAt: 0, finishedAt: 3000 }, 'done failed failed next'],
  [{ status: 'not-reaching', dialedAt: 0 }, 'done done failed next'],
])('only what the test %j did is ticked', (fields, states) => {
  const steps = testTimeline(view(fields), cell, 0);
  expect(steps.map(({ state }) => state).join(' ')).toBe(states);
});

test('a failure offers the code of its own condition, and tells what did work', () => {
  const { cards } = forwardingCodePlan({
    carrierId: 'us-t-mobile',
    destination: line,
    scope: 'missed',
  });
  // The failed test is for 'busy', while an earlier one for 'no-answer' worked. The page has to
  // tell the two apart in its banner.
  const page = failedPage({
    platform,
    pixel: false,
    cell,
    line,
    cards,
    scope: 'missed',
    diagnosis: 'not-reaching',
    test: view({ status: 'not-reaching', condition: 'busy' }),
    results: { 'no-answer': view({ id: 'earlier', status: 'working' }) },
  });
  // The code has to be the one for busy, **67*, and not just any card of the plan. The digits to
  // check, 0187, are the end of the line's number.
  expect(page).toMatchObject({
    banner: { title: 'No answer works. Declined didn’t forward.' },
    rows: [{ fix: 'mobile-data' }],
    code: { title: 'Check the code ends in 0187', code: expect.stringMatching(/^\*\*67\*.*#$/) },
    move: true,
  });
});

// The last column, confirmIndex, equals the number of steps but is 1 where there are none. A known
// voicemail number adds the restore step on standard-gsm, but not on us-verizon.
test.each([
  ['standard-gsm', undefined, ['reset'], 'each', 1],
  ['standard-gsm', cell, ['reset', 'restore'], 'each', 2],
  ['us-verizon', cell, ['reset'], undefined, 1],
  ['us-google-voice', undefined, [], undefined, 1],
])('turning off on %s with the voicemail %s', (carrierId, voicemail, steps, fallback, index) => {
  const scope = 'missed';
  const plan = forwardingTurnOff({ carrierId, scope, voicemail });
  const kinds = { verizon: carrierId === 'us-verizon', appOnly: carrierId === 'us-google-voice' };
  const page = offPage({ platform, carrierId, scope, plan, line, ...kinds });
  expect([page.steps.map(({ id }) => id), page.fallback?.id, page.confirmIndex]).toEqual([
    steps,
    fallback,
    index,
  ]);
});
