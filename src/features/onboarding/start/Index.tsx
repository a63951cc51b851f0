/*
 * Sends a launch to the inbox or into the setup, and shows the loading view until that is decided.
 * For a setup step, BeginOnboarding first makes sure that an active setup is recorded, then
 * redirects to the step with its recorded number. An active record is left as it is.
 */
import { Redirect } from 'expo-router';
import { useEffect } from 'react';
import { NativeWorkspaceLoading } from '@/features/sections';
import { recordedNumber, type OnboardingStep } from '../progress/progressRecord';
import { useOnboardingProgress } from '../progress/useOnboardingProgress';
import { stepWithNumber } from '../steps/stepOrder';
import { useOnboardingEntry } from './useOnboardingEntry';

/** The route "/": the setup for an account that needs it, Home for every other. */
export function Index() {
  const entry = useOnboardingEntry();
  if (entry.kind === 'wait') return <NativeWorkspaceLoading />;
  return entry.kind === 'home' ? <Redirect href="/inbox" /> : <BeginOnboarding step={entry.step} />;
}

export function BeginOnboarding({ step }: { step: OnboardingStep }) {
  const { progress, update } = useOnboardingProgress();
  const active = progress?.status === 'active';
  useEffect(() => {
    if (!active) update({ status: 'active', step });
  }, [active, step, update]);
  // The redirect waits for the record: OnboardingStack sends an owner without an active setup back
  // to "/", and the two would bounce between each other.
  if (!active) return <NativeWorkspaceLoading />;
  return <Redirect href={stepWithNumber(step, recordedNumber(step, progress))} />;
}
