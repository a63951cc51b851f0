/*
 * Connects the test calls of one line to React: it reads their store, polls the tests that are
 * running and notes passed ones in the saved setup progress. The views combine the line's
 * redirected numbers with what the store has seen, and both lists the effects depend on are drawn
 * from those views. The lists go through useUnlessEqual, so an effect runs again when their
 * content changes and not on each render.
 */
import { useEffect, useMemo, useState } from 'react';
import type { RedirectedNumber, RedirectTestCondition, RedirectTestPurpose } from '@/domain';
import { deepEqual, useStore } from '@/state';
import { useVizezActions } from '@/workspace';
import { notePassed, progressKey } from '../progress/setupProgress';
import { forwardSetups } from '../progress/useForwardProgress';
import type { ForwardAccount } from '../setup/forwardAccount';
import { createRedirectTests, currentTests, type RunningTest } from './redirectTests';
import { setupTest, testPassed, testRunning } from './testDiagnosis';

/** Starts, follows and stops the test calls of a line, wherever they were started. */
export function useRedirectTest(
  lineId: string,
  scopeKey: string,
  sources: readonly RedirectedNumber[] = [],
  account: ForwardAccount = 'shown',
) {
  const actions = useVizezActions(account);
  const tests = useMemo(
    () => createRedirectTests({ scopeKey, lineId, actions }),
    [scopeKey, lineId, actions],
  );
  const seen = useStore(tests.store);
  const views = currentTests(sources, seen);
  const running = useUnlessEqual(
    Object.entries(views).flatMap(([number, test]): RunningTest[] =>
      test && testRunning(test) ? [[number, test.id]] : [],
    ),
  );
  // Whatever poll returns serves as the effect's cleanup, run before the next poll begins and when
  // the component goes away.
  useEffect(() => tests.poll(running), [tests, running]);

  const passed = useUnlessEqual(
    Object.entries(views).flatMap(([number, test]) =>
      test && testPassed(setupTest(test)) ? [{ number, test }] : [],
    ),
  );
  // Runs again for the same tests after a remount, so notePassed has to cope with a test it has
  // already noted.
  useEffect(() => {
    for (const { number, test } of passed) {
      void forwardSetups.changeLoaded(progressKey(lineId, number), (setup) =>
        notePassed(setup, test),
      );
    }
  }, [lineId, passed]);

  return {
    /** The current test of each number. */
    views,
    issued: seen.issued,
    active: running.length > 0,
    start: (number: string, condition?: RedirectTestCondition, purpose?: RedirectTestPurpose) =>
      tests.start(number, { condition, purpose }, sources),
    // Callers know only the id, so the number is looked up in the views. It is undefined when the
    // test is no longer the current one of any number.
    cancel: (id: string) =>
      tests.cancel(
        Object.keys(views).find((number) => views[number]?.id === id),
        id,
      ),
  };
}

/** Every answer makes a new list, which must not start the poll again. */
function useUnlessEqual<Value>(value: Value): Value {
  // Setting state during a render makes React render again at once. That second pass finds the
  // kept value equal and returns it, which ends the loop; a value that never equals itself would
  // not settle.
  const [kept, keep] = useState(value);
  if (deepEqual(kept, value)) return kept;
  keep(value);
  return value;
}
