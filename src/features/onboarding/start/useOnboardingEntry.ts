/*
 * Gathers what is known of the phone's data, the accounts and the stored progress, and lets
 * onboardingEntry decide where to go. The hook adds the one thing that the pure decision lacks,
 * which is time: a "wait" is replaced by its fallback when patience runs out or the service is out
 * of reach. Other decisions pass through untouched, and each render decides again from the latest
 * data.
 */
import { useEffect, useState } from 'react';
import { useSharedWorkspaces, type SharedWorkspaces } from '@/data';
import { traceQaOnboardingEntry } from '@/telemetry';
import { useVizezShallow } from '@/workspace';
import type { OnboardingStep } from '../progress/progressRecord';
import { useOnboardingProgress } from '../progress/useOnboardingProgress';
import { onboardingEntry, type EntryFacts, type OnboardingEntry } from './onboardingEntry';

const PATIENCE_MS = 10_000;

/** Where this launch leads. It waits only so long, and not at all for a service that is out of reach. */
export function useOnboardingEntry(): OnboardingEntry {
  const { progress } = useOnboardingProgress();
  const workspaces = useSharedWorkspaces();
  const phone = useVizezShallow((vizez) => ({
    hydration: vizez.hydrationState,
    lines: vizez.lines.length,
    orders: vizez.numberAcquisitions,
    inDoubt: vizez.numberPurchaseChecks,
    ports: vizez.portOrders,
    unreachable: vizez.reachable === false || Boolean(vizez.error),
  }));
  const patient = usePatience();

  const fresh = phone.hydration === 'fresh';
  const facts: EntryFacts = {
    ...directoryFacts(workspaces),
    known: fresh || phone.hydration === 'cached',
    fresh,
    lines: phone.lines,
    orders: [
      ...phone.orders.map(({ status }) => status),
      ...phone.inDoubt.map(({ missing }) => (missing ? 'failed' : 'uncertain')),
    ],
    ports: phone.ports.map(({ status }) => status),
  };
  const decided = onboardingEntry(facts, progress);
  // Fresh data proves that the service answered, so a later error doesn't cut the wait short. The
  // ten seconds limit it in either case.
  const worthWaiting = patient && (fresh || !phone.unreachable);
  const entry = decided.kind === 'wait' && !worthWaiting ? unawaited(decided) : decided;

  // As a string, the summary changes only with its content, so a render that alters nothing isn't
  // traced again. It carries counts, statuses and steps, not phone numbers.
  const summary = JSON.stringify({ facts, progress: progress && progress.status, entry });
  useEffect(() => traceQaOnboardingEntry(summary), [summary]);
  return entry;
}

function unawaited({ instead }: { instead?: OnboardingStep }): OnboardingEntry {
  return instead ? { kind: 'step', step: instead } : { kind: 'home' };
}

function directoryFacts({ settled, loading, error, directory, selected }: SharedWorkspaces) {
  // The order matters: an error left from an earlier read doesn't count while a new read is
  // loading.
  const accounts = !settled || loading ? 'reading' : error ? 'unlisted' : 'listed';
  // The personal account is always listed.
  const others = directory.workspaces.length > 1 || directory.invitations.length > 0;
  return {
    accounts,
    otherAccounts: accounts === 'listed' && others,
    personal: selected.kind === 'personal',
  } as const;
}

function usePatience(): boolean {
  const [patient, setPatient] = useState(true);
  // The empty dependency list starts one timer per mount. Data that arrives in between doesn't
  // extend the wait.
  useEffect(() => {
    const timer = setTimeout(() => setPatient(false), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  return patient;
}
