/*
 * Tests whether numbers forward into an account's lines, by simulated calls that run on the clock
 * without timers. Starting a call stores its plan and fate; later reads work out how far it has
 * come and, once it has finished, write the result to the forwarded number. Callers therefore have
 * to catch up with the tests before they look at one, which reading the forwarded numbers does. A
 * real call that arrives ends a running test and may reveal further numbers.
 */
import { isTerminalCallStatus } from '@/domain/calls/callStatuses';
import { refused } from '@/domain/calls/liveError';
import type { CallNumberRedirect } from '@/domain/calls/numberRedirect';
import {
  forwardingRingSecondsFor,
  type RedirectedNumber,
} from '@/domain/numbers/lines/redirectedNumber';
import {
  isRedirectedNumber,
  learnRedirectedNumbers,
} from '@/domain/numbers/lines/redirectedNumbers';
import {
  settleRedirectOffCheck,
  settleRedirectTestSource,
} from '@/domain/numbers/lines/redirectTestOutcome';
import { planRedirectTest } from '@/domain/numbers/lines/redirectTestPlan';
import type { RedirectTestView } from '@/domain/numbers/lines/redirectTestView';
import { type Account, perAccount } from '../../account';
import { post } from '../../endpoint';
import { phoneOf } from '../../phone';
import { followTestCall, type TestCall, type TestCallFate, usualFate } from './testCall';

/** The numbers that forward into an account's lines, and the test calls to them. */
const forwardingOf = perAccount(() => ({
  entries: [] as readonly RedirectedNumber[],
  tests: new Map<string, TestCall>(),
  /** By number, where somebody decided what becomes of its next test calls. */
  fates: new Map<string, TestCallFate>(),
}));

export const forwardingTestsOf = (account: Account): readonly TestCall[] => [
  ...forwardingOf(account).tests.values(),
];

const hangUpMs = 1000;

/**
 * A test that is stopping counts too, until it has a finishing time.
 */
const underWay = ({ view }: TestCall) => view.finishedAt === undefined;

/** As the workspace shows them, with each test that has come to its end meanwhile. */
export function forwardedNumbersOf(account: Account): readonly RedirectedNumber[] {
  const forwarding = forwardingOf(account);
  // Finished tests are skipped, so a result is settled on the numbers once and later changes to
  // them aren't overwritten.
  for (const test of forwarding.tests.values()) {
    if (underWay(test)) follow(account, test);
  }
  // Read after the loop, because following a test replaces the array.
  return forwarding.entries;
}

export function replaceForwardedNumbers(
  account: Account,
  entries: readonly RedirectedNumber[],
): void {
  forwardingOf(account).entries = entries;
}

/** A real call ends any test, and tells through which numbers it was forwarded. */
export function noteArrivedCall(
  account: Account,
  line: { id: string; number: string },
  redirect: CallNumberRedirect | undefined,
): void {
  const now = Date.now();
  // Catches up first, so a test that was already over keeps its result instead of being marked as
  // interrupted.
  const sources = forwardedNumbersOf(account);
  const forwarding = forwardingOf(account);
  // Has to come before the loop: the sources were read earlier, and learning from them afterwards
  // would undo the views that the loop writes to the entries.
  if (redirect) forwarding.entries = learnRedirectedNumbers({ redirect, sources, line, now });
  for (const test of forwarding.tests.values()) {
    // A test that is stopping is left to end as canceled.
    if (test.view.status !== 'running') continue;
    const message = 'A call came in, so the test was stopped.';
    show(account, test, { ...test.view, status: 'interrupted', finishedAt: now, message });
  }
}

export const forwardingTestEndpoints = [
  post('/v1/lines/redirected-numbers/test', ({ account, body }) => {
    const { requestId } = Object(body) as { requestId?: string };
    // Catching up comes first, so that a repeated request gets the current view and a test that is
    // over no longer blocks a new one.
    const sources = forwardedNumbersOf(account);
    const { tests, fates } = forwardingOf(account);
    const known = tests.get(requestId ?? '');
    // A known request id returns its test and is not planned again, so sending a request twice
    // makes one call.
    if (known) return known.view;

    const { lines, calls } = phoneOf(account);
    const calling = [...calls.values()].some(({ status }) => !isTerminalCallStatus(status));
    // One test at a time for the whole account, whichever line it belongs to; a call that is still
    // going on blocks it as well.
    const testing = [...tests.values()].some(underWay);
    const plan = planRedirectTest({
      request: body,
      lines: [...lines.values()],
      sources,
      ownerAccountId: account.id,
      busy: calling || testing,
      now: Date.now(),
    });
    const ringSeconds = forwardingRingSecondsFor(sources, plan.sourceNumber) ?? 0;
    const source = sources.find(isRedirectedNumber(plan.lineId, plan.sourceNumber));
    const everyCall = source?.scope === 'every';
    // Settled at the start: a fate that is switched later applies to later tests, not to this one.
    const fate = fates.get(plan.sourceNumber) ?? usualFate(plan, ringSeconds, everyCall);
    const { id, startedAt, dialAt, deadlineAt, condition, purpose } = plan;
    const times = { startedAt, dialAt, deadlineAt };
    const message = 'Calling this number. Don’t answer.';
    const view = { id, status: 'running' as const, message, condition, purpose, ...times };
    const test = { plan, ringSeconds, everyCall, fate, view };
    tests.set(id, test);
    show(account, test, view);
    return view;
  }),

  post('/v1/lines/redirected-numbers/test/status', ({ account, body }) => {
    // Called for its effect: without it the view would stay as it was when last read.
    forwardedNumbersOf(account);
    return testOf(account, body).view;
  }),

  post('/v1/lines/redirected-numbers/test/cancel', ({ account, body }) => {
    forwardedNumbersOf(account);
    const test = testOf(account, body);
    // A test that is stopping or finished is returned unchanged, so canceling twice doesn't put
    // off the end.
    if (test.view.status === 'running') {
      // With hangUpMs at 1000, a test canceled 5 seconds in is to stop at 6.
      test.stopsAt = Date.now() + hangUpMs;
      show(account, test, { ...test.view, status: 'stopping', message: 'Stopping the test…' });
    }
    return test.view;
  }),
];

export const forwardingTestSwitches = [
  /** `{ number, becomes: 'forwarded' | 'answered' | 'unanswered' | 'loop', afterMs }`; without `becomes`, as usual */
  post('/forwarding-tests', ({ account, body }) => {
    const { number, becomes, afterMs = 0 } = body as Partial<TestCallFate> & { number: string };
    const { fates } = forwardingOf(account);
    // Stays in force for all later tests of this number until the switch is used without
    // "becomes".
    if (becomes) fates.set(number, { becomes, afterMs });
    else fates.delete(number);
  }),
];

function testOf(account: Account, body: unknown): TestCall {
  const { lineId, requestId } = Object(body) as { lineId?: string; requestId?: string };
  const test = forwardingOf(account).tests.get(requestId ?? '');
  // A test that belongs to another line gets the same answer as one that doesn't exist.
  if (!test || test.plan.lineId !== lineId) {
    throw refused(404, 'This forwarding test is no longer available.');
  }
  return test;
}

/**
 * Works out the view for the present moment. While the call goes on, just the view changes; at its
 * end the result is also written to the entries, in a different way for an off-check, where a call
 * that doesn't come back is the good outcome.
 */
function follow(account: Account, test: TestCall): void {
  const forwarding = forwardingOf(account);
  const { plan } = test;
  const { view, forwardTypes } = followTestCall(test, Date.now());
  if (view.finishedAt !== undefined) {
    forwarding.entries =
      plan.purpose === 'off-check'
        ? settleRedirectOffCheck(forwarding.entries, plan, view, view.finishedAt, forwardTypes)
        : settleRedirectTestSource(
            forwarding.entries,
            plan,
            view.status,
            view.finishedAt,
            forwardTypes,
          );
  }
  show(account, test, view);
}

/**
 * The view is kept twice, on the test and on the number's entry, and changes go through here so
 * that both agree. If the entry has been removed meanwhile, the test still keeps its view.
 */
function show(account: Account, test: TestCall, view: RedirectTestView): void {
  test.view = view;
  const tested = isRedirectedNumber(test.plan.lineId, test.plan.sourceNumber);
  const forwarding = forwardingOf(account);
  forwarding.entries = forwarding.entries.map((entry) =>
    tested(entry) ? { ...entry, test: view } : entry,
  );
}
