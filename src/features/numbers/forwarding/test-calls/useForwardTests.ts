/*
 * Gathers what a page needs about the test calls of its one number: the latest test, the results
 * so far, a ticking clock and the last error. useRedirectTest starts and follows the tests, while
 * useVisit keeps what only this page knows. A start first folds the latest test into the kept
 * results, so that its outcome still shows when a newer test takes its place. Failures of starting
 * and stopping end up as text in `error`.
 */
import { useEffect, useState } from 'react';
import { failureStatus } from '@/api';
import { plainError, testedSince } from '@/domain';
import type { RedirectTestCondition, RedirectTestPurpose } from '@/domain';
import { serviceNow } from '@/platform/serviceClock';
import { useLatest } from '@/state';
import { useErrorReport } from '@/workspace';
import { useCurrentSources } from '../progress/useCurrentForwarding';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { testResults, type TestResults } from './testConditions';
import { couldntStart, failedTest, setupTest, startErrorText, testRunning } from './testDiagnosis';
import { useRedirectTest } from './useRedirectTest';

export type ForwardTests = ReturnType<typeof useForwardTests>;

/** The tests of the one number that is being set up or turned off. */
export function useForwardTests({
  line,
  lines,
  number,
  scope,
  account,
  progress,
}: Pick<ForwardSetup, 'line' | 'lines' | 'number' | 'scope' | 'account' | 'progress'>) {
  const tests = useRedirectTest(line?.id ?? '', scope, line?.redirectedNumbers, account);
  const [{ results, dismissed, error }, change] = useVisit(scope);
  const report = useErrorReport((text = '') => change({ error: text }));
  // Each stored source gets its current test. Only the page's own number also takes its scope from
  // the progress on this page, which may be ahead of what is stored.
  const source = useCurrentSources(lines, line?.id, (stored) => ({
    ...stored,
    test: tests.views[stored.number],
    ...(stored.number === number && { scope: progress.scope }),
  })).find((each) => each.number === number);
  // The line may not tell of the number yet, though it was saved.
  const current = source ? source.test : tests.views[number];
  const issued = tests.issued[number];
  // True only while the current test is the very one issued for this number. Any other test has to
  // pass through setupTest before the page uses it.
  const startedHere = current !== undefined && current.id === issued;
  const latest = startedHere ? current : setupTest(current);
  const running = testRunning(latest);
  // Results from before the number's forwarding last changed are left out. Without a source the
  // limit is 0.
  const earlier = Object.values(results).filter((test) =>
    testedSince(test, source?.changedAt ?? 0),
  );

  return {
    latest,
    startedHere,
    results: [...earlier, latest].reduce(testResults, {}),
    running,
    active: tests.active,
    now: useTicking(running),
    failure: failedTest({ latest, issued, dismissed }),
    verified: source?.forwardTypes ?? [],
    error,
    // Remembers the id and not a flag, so that only this one test is dismissed.
    dismiss: () => change({ dismissed: latest?.id }),
    // Keeps the latest result and clears the old error before asking for a new test. If the start
    // fails, a text made for its status is preferred to the general one.
    async start(condition?: RedirectTestCondition, purpose?: RedirectTestPurpose) {
      change({ results: testResults(results, latest), error: '' });
      try {
        await tests.start(number, condition, purpose);
      } catch (failure) {
        report(startErrorText(failureStatus(failure)) ?? plainError(failure, couldntStart));
      }
    },
    // Does nothing when there is no test to stop.
    async stop() {
      try {
        if (latest) await tests.cancel(latest.id);
      } catch (failure) {
        report(plainError(failure, 'Couldn’t stop the test. Try again.'));
      }
    },
  };
}

/**
 * Carries the scope it belongs to, so that a render can tell when it is out of date.
 */
type Visit = { scope: string; results: TestResults; dismissed?: string; error: string };

/** What the page remembers of its tests. In another account it starts over. */
function useVisit(scope: string) {
  const fresh: Visit = { scope, results: {}, error: '' };
  const [visit, setVisit] = useState(fresh);
  const shownScope = useLatest(scope);
  // Swaps in a fresh visit during the render itself. An effect would come later and show one
  // account's results in another for a moment.
  const inScope = (kept: Visit) => (kept.scope === scope ? kept : fresh);
  function change(fields: Partial<Visit>) {
    // A start can fail after the account was switched. Its `change` still holds the old scope, no
    // longer matches the current one, and is dropped.
    if (shownScope.current === scope) setVisit((kept) => ({ ...inScope(kept), ...fields }));
  }
  return [inScope(visit), change] as const;
}

/** By the service's clock, which has timed the test's calls. */
function useTicking(ticking: boolean): number {
  const [now, setNow] = useState(serviceNow);
  useEffect(() => {
    if (!ticking) return undefined;
    const tick = () => setNow(serviceNow());
    // Ticks at once, since `now` has stood still from the time the previous test stopped running.
    tick();
    const timer = setInterval(tick, 1000);
    return () => clearInterval(timer);
  }, [ticking]);
  return now;
}
