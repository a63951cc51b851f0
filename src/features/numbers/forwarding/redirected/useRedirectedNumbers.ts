/*
 * Builds the model behind the list of numbers that forward into one line. The stored numbers are
 * overlaid with the live tests, reduced to what still holds, and then given texts and flags on
 * each render. Adding, removing and testing share one runner, so they don't overlap and their
 * failures end up in a single error; opening the setup pages bypasses it.
 */
import { useState } from 'react';
import { isOwnLine, plainError } from '@/domain';
import { useSelectedAccount } from '@/data';
import type { RedirectedNumber } from '@/domain';
import { useOneAtATime } from '@/state';
import {
  canonicalCellNumber,
  cellCountry,
  usePageError,
  useVizezActions,
  useVizezShallow,
} from '@/workspace';
import { openForwardOff, openForwardSetup } from '../forwardingPages';
import { useCurrentSources } from '../progress/useCurrentForwarding';
import { phoneOf, type ForwardAccount } from '../setup/forwardAccount';
import { takesCalls } from '../setup/setupChoices';
import { useRedirectTest } from '../test-calls/useRedirectTest';
import { sourceTexts } from './redirectWording';

export type RedirectModel = ReturnType<typeof useRedirectedNumbers>;
export type RedirectSource = RedirectModel['sources'][number];

/** The numbers that forward into one line, and what can be done about them. */
export function useRedirectedNumbers(lineId: string, account: ForwardAccount = 'shown') {
  const { lines, connected, scope, country } = useVizezShallow((shown) => {
    const { lines, connected, callSurfaceScope } = phoneOf(shown, account);
    return { lines, connected, scope: callSurfaceScope, country: cellCountry(shown) };
  });
  // Stays undefined for an unknown id or a line that doesn't take calls. Then there are no
  // sources, canAdd is false, and add and remove do nothing.
  const line = lines.find((other) => other.id === lineId && takesCalls(other));
  const selected = useSelectedAccount();
  const canManage = account === 'personal' || selected?.role !== 'member';
  // A call may show another account while the setup is open, which must not take that one's lines.
  const owner = selected?.kind === 'personal' ? 'personal' : account;
  const { addRedirectedNumber, removeRedirectedNumber } = useVizezActions(account);
  const scopeKey = JSON.stringify([scope, lineId]);
  const tests = useRedirectTest(lineId, scopeKey, line?.redirectedNumbers, account);
  // The live test replaces the stored one before the standing is worked out, so status, label and
  // message all follow the same test.
  const current = useCurrentSources(lines, line?.id, (stored) => ({
    ...stored,
    test: tests.views[stored.number],
  }));
  const { run, busy, error } = useRunner();
  const [number, setNumber] = useState('');
  const [label, setLabel] = useState('');
  const [formEpoch, setFormEpoch] = useState(0);
  const ready = connected && !busy;

  // Suppose A is being tested and B is not: A's button stays enabled to stop the test and B's is
  // disabled. Once A is "stopping", both are disabled, as they are while disconnected or busy.
  const sources = current.map((source) => ({
    ...source,
    ...sourceTexts({ ...source, turnedOffAt: source.offAt }),
    moved: isOwnLine(lines, source.number),
    // While one number is tested, only its own test can be acted on.
    testDisabled: !ready || (tests.active && source.test?.status !== 'running'),
  }));

  // The form is cleared only after the request succeeds; a throw skips these steps and keeps the
  // text. The new epoch is the form's key, so its fields are mounted afresh.
  async function add() {
    await addRedirectedNumber(lineId, canonicalCellNumber(number, country), label.trim());
    setNumber('');
    setLabel('');
    setFormEpoch((epoch) => epoch + 1);
  }

  return {
    line,
    connected,
    canManage,
    number,
    setNumber,
    label,
    setLabel,
    error,
    busy,
    formEpoch,
    canAdd: Boolean(line && ready && canManage && number.trim() && label.trim()),
    canRemove: ready && !tests.active,
    sources,
    // Any status but "running", including no test at all, starts a new one.
    testAction: ({ test, number: tested }: RedirectedNumber) =>
      run(() => (test?.status === 'running' ? tests.cancel(test.id) : tests.start(tested))),
    add: async () => line && run(add),
    remove: async (removed: string) => line && run(() => removeRedirectedNumber(lineId, removed)),
    openSetup: (source: string) => openForwardSetup({ number: source, lineId, account: owner }),
    openTurnOff: (source: string) => openForwardOff({ number: source, lineId, account: owner }),
  };
}

/** One action at a time, and one sentence for whichever failed last. */
function useRunner() {
  const { busy, run } = useOneAtATime();
  const [error, setError] = usePageError();
  return {
    busy,
    error,
    // Failures are caught in here, so callers may drop the promise. The old error goes first, so
    // that it doesn't linger beside a new attempt.
    run: (action: () => Promise<void>) =>
      run(async () => {
        setError(undefined);
        try {
          await action();
        } catch (failure) {
          const sentence = plainError(failure, "Couldn't save this change. Try again.");
          setError(sentence, "The numbers that forward to your line couldn't be changed.");
        }
      }),
  };
}
