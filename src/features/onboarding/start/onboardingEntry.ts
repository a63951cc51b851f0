import { numberOrderIsOver, unresolvedPort, type NumberOrder, type PortOrder } from '@/domain';
import type { ActiveProgress, HeldProgress, OnboardingStep } from '../progress/progressRecord';
import { afterClaim } from '../steps/stepOrder';

export type EntryFacts = {
  /** The workspace has been read, from the device or from the service. */
  known: boolean;
  fresh: boolean;
  personal: boolean;
  /** "unlisted": the directory's read failed. */
  accounts: 'reading' | 'unlisted' | 'listed';
  /** There is a shared account, or an invitation to one. */
  otherAccounts: boolean;
  lines: number;
  orders: readonly NumberOrder['status'][];
  ports: readonly PortOrder['status'][];
};

export type OnboardingEntry =
  /** `instead`: where to go when the service keeps silent; Home when left out. */
  | { kind: 'wait'; instead?: OnboardingStep }
  | { kind: 'home' }
  | { kind: 'step'; step: OnboardingStep };

/** Where a launch leads. */
export function onboardingEntry(facts: EntryFacts, progress: HeldProgress): OnboardingEntry {
  if (progress === undefined || !facts.known) return { kind: 'wait' };
  if (!facts.personal) return { kind: 'home' };
  if (progress === null) return firstEntry(facts);
  if (progress.status !== 'active') return { kind: 'home' };
  return resumedStep(facts, progress);
}

/** Search results and quotes don't outlive the app: the owner picks again, or has a number by now. */
function resumedStep(
  { fresh, lines, orders }: EntryFacts,
  { step, path }: ActiveProgress,
): OnboardingEntry {
  if (step !== 'pick' && step !== 'claim') return { kind: 'step', step };
  if (lines > 0 || orders.length > 0) return { kind: 'step', step: afterClaim(path) };
  // A purchase may have been under way, and picking again would lead to a second one.
  return fresh ? { kind: 'step', step: 'pick' } : { kind: 'wait', instead: 'pick' };
}

function firstEntry(facts: EntryFacts): OnboardingEntry {
  if (facts.lines > 0) return { kind: 'home' };
  if (!facts.fresh) return { kind: 'wait' };
  const onItsWay =
    facts.orders.some((status) => !numberOrderIsOver(status)) ||
    facts.ports.some((status) => unresolvedPort({ status }));
  if (onItsWay) return { kind: 'step', step: 'ready' };
  if (facts.accounts === 'reading') return { kind: 'wait' };
  return facts.otherAccounts ? { kind: 'home' } : { kind: 'step', step: 'your-number' };
}
