import { router, useFocusEffect } from 'expo-router';
import { useCallback, useMemo } from 'react';
import { useRouteTexts } from '@/platform/routeTexts';
import {
  recordedNumber,
  setupChoices,
  type OnboardingStep,
  type SetupChoices,
} from '../progress/progressRecord';
import { useOnboardingProgress } from '../progress/useOnboardingProgress';
import { routeNumber } from './setupNumbers';
import { afterCalling, stepPath } from './stepOrder';

/** Every way out of the setup passes the assistant's step, which asks about recording. */
const leaveByAssistant = (next: 'skip' | 'numbers') =>
  router.replace({ pathname: stepPath('assistant'), params: { next } });

const skip = () => leaveByAssistant('skip');
const toNumbers = () => leaveByAssistant('numbers');

/** Records the step, and the number it shows, as the one to resume whenever its screen has the focus. */
export function useOnboardingStep(step: OnboardingStep, shownNumber?: string) {
  const { progress, update, revise } = useOnboardingProgress();
  const { next } = useRouteTexts<{ next?: string }>();
  const { cell, carrier, path } = setupChoices(progress);
  const choices = useMemo<SetupChoices>(() => ({ cell, carrier, path }), [cell, carrier, path]);
  const number = routeNumber(shownNumber);

  useFocusEffect(
    useCallback(() => {
      revise((current) => ({
        ...current,
        step,
        number: number ?? recordedNumber(step, current),
      }));
    }, [revise, step, number]),
  );

  return {
    choices,
    next,
    skipped: next === 'skip',
    skip,
    toNumbers,
    /** A choice that is given without a value is forgotten. */
    remember: (changed: SetupChoices) =>
      revise((current) => ({ ...setupChoices(current), ...changed, status: 'active', step })),
    finish() {
      update({ status: 'done' });
      router.replace('/inbox');
      // With Home beneath it: alone, the numbers page would have no way into the app.
      if (next === 'numbers') router.push('/numbers');
    },
    leaveSkipped() {
      update({ status: 'skipped' });
      router.replace('/inbox');
    },
  };
}

export function useCallingStep() {
  const step = useOnboardingStep('calling');
  return { skip: step.skip, next: () => router.push(stepPath(afterCalling())) };
}
