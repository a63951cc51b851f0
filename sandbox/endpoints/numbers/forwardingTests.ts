import { isTerminalCallStatus } from '@/domain/calls/callRecord';
import { LiveError } from '@/domain/calls/liveError';
import {
  forwardingRingSecondsFor,
  type RedirectedNumber,
} from '@/domain/numbers/lines/redirectedNumber';
import { entryOf } from '@/domain/numbers/lines/redirectedNumbers';
import { redirectTestAnswerer, redirectTestProof } from '@/domain/numbers/lines/redirectTestCall';
import {
  settleRedirectOffCheck,
  settleRedirectTestSource,
} from '@/domain/numbers/lines/redirectTestOutcome';
import { planRedirectTest, type RedirectTestPlan } from '@/domain/numbers/lines/redirectTestPlan';
import type { RedirectTestView } from '@/domain/numbers/lines/redirectTestView';
import { type Account, perAccount } from '../../account';
import { post } from '../../endpoint';
import { phoneOf } from '../../phone';

/** What happens to a test call once it rings: nothing ever happens to one that rings out. */
type TestCallFate = { becomes: 'forwarded' | 'answered' | 'unanswered'; afterMs: number };

type ForwardingTest = {
  plan: RedirectTestPlan;
  ringSeconds: number;
  fate: TestCallFate;
  view: RedirectTestView;
};

/** The numbers that forward into an account's lines, and the test calls to them. */
const forwardingOf = perAccount(() => ({
  entries: [] as readonly RedirectedNumber[],
  tests: new Map<string, ForwardingTest>(),
  /** By number, where somebody decided what becomes of its next test calls. */
  fates: new Map<string, TestCallFate>(),
}));

/** As the workspace shows them, with each test that has come to its end meanwhile. */
export function forwardedNumbersOf(account: Account): readonly RedirectedNumber[] {
  const forwarding = forwardingOf(account);
  for (const test of forwarding.tests.values()) {
    if (test.view.status === 'running') settle(account, test, Date.now());
  }
  return forwarding.entries;
}

export function replaceForwardedNumbers(
  account: Account,
  entries: readonly RedirectedNumber[],
): void {
  forwardingOf(account).entries = entries;
}

export const forwardingTestEndpoints = [
  post('/v1/lines/redirected-numbers/test', ({ account, body }) => {
    const { requestId } = Object(body) as { requestId?: string };
    const sources = forwardedNumbersOf(account);
    const { tests, fates } = forwardingOf(account);
    const known = tests.get(requestId ?? '');
    if (known) return known.view;

    const { lines, calls } = phoneOf(account);
    const calling = [...calls.values()].some(({ status }) => !isTerminalCallStatus(status));
    const testing = [...tests.values()].some(({ view }) => view.status === 'running');
    const plan = planRedirectTest({
      request: body,
      lines: [...lines.values()],
      sources,
      ownerAccountId: account.id,
      busy: calling || testing,
      now: Date.now(),
    });
    const ringSeconds = forwardingRingSecondsFor(sources, plan.sourceNumber) ?? 0;
    const fate = fates.get(plan.sourceNumber) ?? usualFate(plan, ringSeconds);
    const { id, startedAt, dialAt, deadlineAt, condition, purpose } = plan;
    const times = { startedAt, dialAt, deadlineAt };
    const message = 'Calling this number. Don’t answer.';
    const view = { id, status: 'running' as const, message, condition, purpose, ...times };
    const test = { plan, ringSeconds, fate, view };
    tests.set(id, test);
    show(account, test, view);
    return view;
  }),

  post('/v1/lines/redirected-numbers/test/status', ({ account, body }) => {
    forwardedNumbersOf(account);
    return testOf(account, body).view;
  }),

  post('/v1/lines/redirected-numbers/test/cancel', ({ account, body }) => {
    forwardedNumbersOf(account);
    const test = testOf(account, body);
    if (test.view.status === 'running') {
      const message = 'Test stopped.';
      const ended = { status: 'interrupted', reason: 'canceled', finishedAt: Date.now() } as const;
      show(account, test, { ...test.view, ...ended, message });
    }
    return test.view;
  }),
];

export const forwardingTestSwitches = [
  /** `{ number, becomes: 'forwarded' | 'answered' | 'unanswered', afterMs }` */
  post('/forwarding-tests', ({ account, body }) => {
    const { number, ...fate } = body as TestCallFate & { number: string };
    forwardingOf(account).fates.set(number, fate);
  }),
];

function testOf(account: Account, body: unknown): ForwardingTest {
  const { lineId, requestId } = Object(body) as { lineId?: string; requestId?: string };
  const test = forwardingOf(account).tests.get(requestId ?? '');
  if (test?.plan.lineId !== lineId) {
    throw new LiveError({ status: 404, message: 'This forwarding test is no longer available.' });
  }
  return test as ForwardingTest;
}

/** Carriers do as the owner set them up, so forwarding works until it was turned off. */
function usualFate({ condition, purpose }: RedirectTestPlan, ringSeconds: number): TestCallFate {
  const ringMs = ringSeconds * 1000;
  if (purpose === 'off-check') return { becomes: 'answered', afterMs: ringMs };
  if (condition === 'busy') return { becomes: 'forwarded', afterMs: 5000 };
  return { becomes: 'forwarded', afterMs: condition === 'unreachable' ? 2000 : ringMs };
}

function settle(account: Account, test: ForwardingTest, now: number): void {
  const { plan, fate, view } = test;
  const dialedAt = plan.dialAt;
  if (now < dialedAt) return;
  const happensAt = dialedAt + fate.afterMs;
  const dialed = { ...view, dialedAt };
  if (fate.becomes !== 'unanswered' && happensAt <= plan.deadlineAt) {
    if (now < happensAt) show(account, test, dialed);
    else if (fate.becomes === 'forwarded') forwarded(account, test, dialedAt, happensAt);
    else answered(account, test, dialedAt, happensAt);
  } else if (now < plan.deadlineAt) {
    show(account, test, dialed);
  } else {
    const message = 'No forwarded call reached your line.';
    finish(account, test, { ...dialed, status: 'not-reaching', message }, plan.deadlineAt);
  }
}

function forwarded(account: Account, test: ForwardingTest, dialedAt: number, at: number): void {
  const { plan, ringSeconds, view } = test;
  const { condition = 'no-answer' } = plan;
  const { proven, forwardTypes } = redirectTestProof({
    condition,
    headerTypes: condition === 'no-answer' ? ['no-answer'] : [],
    forwardedAt: at,
    dialedAt,
    ringSeconds,
  });
  const result = {
    ...view,
    status: 'working' as const,
    dialedAt,
    forwardedAt: at,
    ...(proven
      ? { message: 'Forwarded calls reach your line.' }
      : {
          reason: 'other-condition' as const,
          message: 'It forwarded only after the full ring time.',
        }),
  };
  finish(account, test, result, at, forwardTypes);
}

function answered(account: Account, test: ForwardingTest, dialedAt: number, at: number): void {
  const { plan, ringSeconds, view } = test;
  const { condition } = plan;
  const reason = redirectTestAnswerer({ condition, answeredAt: at, dialedAt, ringSeconds });
  const message =
    reason === 'voicemail' ? 'Voicemail answered the test call.' : 'The test call was picked up.';
  const result = { ...view, status: 'answered' as const, reason, message };
  finish(account, test, { ...result, dialedAt, answeredAt: at }, at);
}

function finish(
  account: Account,
  test: ForwardingTest,
  result: RedirectTestView,
  at: number,
  forwardTypes: Readonly<RedirectedNumber['forwardTypes']> = [],
): void {
  const forwarding = forwardingOf(account);
  const { plan } = test;
  forwarding.entries =
    plan.purpose === 'off-check'
      ? settleRedirectOffCheck(forwarding.entries, plan, result, at, forwardTypes)
      : settleRedirectTestSource(forwarding.entries, plan, result.status, at, forwardTypes);
  show(account, test, { ...result, finishedAt: at });
}

function show(account: Account, test: ForwardingTest, view: RedirectTestView): void {
  test.view = view;
  const tested = entryOf(test.plan.lineId, test.plan.sourceNumber);
  const forwarding = forwardingOf(account);
  forwarding.entries = forwarding.entries.map((entry) =>
    tested(entry) ? { ...entry, test: view } : entry,
  );
}
