/*
 * Holds the person's pick on the number choice step and acts on it. The list is rebuilt from the
 * remembered setup on each render, the pick is checked against it, and proceed stores the checked
 * path before leaving the step.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { haptics } from '@/platform/haptics';
import { selectAssistantAnswers, useVizezState } from '@/workspace';
import type { SetupPath } from '../progress/progressRecord';
import { afterChoice, stepPath } from '../steps/stepOrder';
import { useOnboardingStep } from '../steps/useOnboardingStep';
import { useStartWithNew } from '../steps/useStartWithNew';
import { keptChoice, numberChoices } from './numberChoices';

export function useNumberChoice() {
  const { choices: setup, remember } = useOnboardingStep('choose');
  const startWithNew = useStartWithNew();
  const assistantAnswers = useVizezState(selectAssistantAnswers);
  const { choices, preselected } = numberChoices(setup.cell ?? '', setup.carrier, assistantAnswers);
  // The initial value is read once, so a preselection that changes later doesn't replace the pick.
  const [picked, setPicked] = useState(setup.path ?? preselected);
  // Rechecked on each render: a remembered path that has since been turned off gives way to the
  // preselected one.
  const chosen = keptChoice(picked, choices, preselected);
  return {
    setup,
    choices,
    chosen,
    choose(path: SetupPath) {
      haptics.select();
      setPicked(path);
    },
    proceed() {
      // Saves `chosen`, not `picked`, so a refused path is not recorded.
      remember({ path: chosen });
      if (chosen === 'new') startWithNew();
      else router.push(stepPath(afterChoice(chosen)));
    },
  };
}
