/*
 * Defines which test calls a forwarding scope offers, what they are called and what a pass proves
 * about the setup. The scope runs through all of it: 'every' has a single test under one general
 * title, while other scopes have a test per reason for missing a call. Results are kept by
 * condition, with the latest test replacing the one before.
 */
import {
  RedirectTestCondition,
  type CurrentForwarding,
  type ForwardingScope,
  type RedirectedNumber,
  type RedirectTestView,
} from '@/domain';
import type { ForwardSetupProgress } from '../progress/setupProgress';

type ConditionTexts = {
  title: string;
  hint: string;
  ringing: string;
  rang: string;
  /** What a call that was forwarded for this reason calls it. */
  diversion: RedirectedNumber['forwardTypes'][number];
};

export const conditionTexts: Record<RedirectTestCondition, ConditionTexts> = {
  'no-answer': {
    title: 'No answer',
    hint: 'Don’t answer. Let it ring.',
    ringing: 'Ringing',
    rang: 'Rang with no answer',
    diversion: 'no-answer',
  },
  busy: {
    title: 'Declined',
    hint: 'Tap Decline when it rings',
    ringing: 'Ringing',
    rang: 'Declined',
    diversion: 'busy',
  },
  unreachable: {
    title: 'Vuvov off or no signal',
    hint: 'Tap Test, then turn on Airplane mode and turn off Wi-Fi. Turn Airplane mode off after a minute to see the result.',
    ringing: 'Vuvov off or no signal',
    rang: 'Vuvov off or no signal',
    diversion: 'unavailable',
  },
};

/** What a number is known to forward by now. The service only adds up what it ever did. */
export function provenTypes(
  { forwardTypes, scope, changedAt }: CurrentForwarding,
  { passed = {} }: Pick<ForwardSetupProgress, 'passed'>,
): RedirectedNumber['forwardTypes'] {
  // With changedAt at 0 there is no change to measure passes against, so the service's own list
  // stands.
  if (changedAt === 0) return forwardTypes;
  // Only passes at or after the last change count: with changedAt 200, a pass at 100 is dropped
  // and one at 200 stays. A condition that never passed counts as 0. Under 'every', two passes
  // give 'unconditional' twice.
  return RedirectTestCondition.options
    .filter((condition) => (passed[condition] ?? 0) >= changedAt)
    .map((condition) =>
      scope === 'every' ? 'unconditional' : conditionTexts[condition].diversion,
    );
}

export const conditionOf = (test: RedirectTestView) => test.condition ?? 'no-answer';

export function testConditions(
  scope: ForwardingScope,
  unreachable: boolean,
): RedirectTestCondition[] {
  if (scope === 'every') return ['no-answer'];
  return unreachable ? ['no-answer', 'busy', 'unreachable'] : ['no-answer', 'busy'];
}

export const testSectionTitle = (scope: ForwardingScope) =>
  scope === 'every' ? 'Every call' : 'Calls you miss';

export const conditionTitle = (condition: RedirectTestCondition, scope: ForwardingScope) =>
  scope === 'every' ? 'Every call' : conditionTexts[condition].title;

/**
 * Relies on the order in testConditions: a list of two is 'no-answer' and 'busy', so the optional
 * one is Declined. A single test gets no note.
 */
export function optionalTestsNote({ length }: readonly RedirectTestCondition[]) {
  if (length < 2) return undefined;
  const others = length === 2 ? 'Declined is' : 'The other two are';
  return `${others} optional. Each call takes under a minute.`;
}

export type TestResults = Partial<Record<RedirectTestCondition, RedirectTestView>>;

/**
 * Without a test the same object comes back; otherwise a copy, so earlier results are never
 * changed in place.
 */
export function testResults(results: TestResults, test: RedirectTestView | undefined): TestResults {
  return test ? { ...results, [conditionOf(test)]: test } : results;
}
