import { Redirect, Stack } from 'expo-router';
import { useState } from 'react';
import { NativeWorkspaceLoading } from '@/features/sections';
import { useStackScreenOptions, type StackRoute, type StackRoutes } from '@/ui/stacks';
import { useVizezState } from '@/workspace';
import { onboardingSteps, type OnboardingStep } from '../progress/progressRecord';
import { useOnboardingProgress } from '../progress/useOnboardingProgress';
import { dotsTitle } from './StepDots';

const titles: Record<OnboardingStep, string> = {
  'your-number': 'Your number',
  choose: 'How Zandle works with your number',
  line: 'Your Zandle line',
  forward: 'Forward calls',
  move: 'Move your number',
  pick: 'Pick your number',
  claim: 'Your new number',
  calling: 'Make calls ring here',
  assistant: 'Meet your assistant',
  ready: "You're set up",
};

const stepRoute = (step: OnboardingStep): StackRoute => ({
  header: { page: 'groupedBackground' },
  options: {
    title: titles[step],
    headerTitle: dotsTitle(step),
    headerTitleAlign: 'center',
    // The first step has no way back, not even to Home.
    headerLeft: undefined,
  },
});

export const onboardingStackRoutes: StackRoutes = Object.fromEntries(
  onboardingSteps.map((step) => [step, stepRoute(step)]),
);

/**
 * A link can open a step without passing the start route. The step then waits for what the device
 * has stored, and without a setup under way, in which it could remember nothing, it doesn't open.
 */
export function OnboardingStack() {
  const screenOptions = useStackScreenOptions(onboardingStackRoutes);
  const { progress } = useOnboardingProgress();
  const deviceRead = useVizezState(({ hydrationState }) => hydrationState !== 'loading');
  const [opened, setOpened] = useState(false);
  if (!opened && deviceRead && progress?.status === 'active') setOpened(true);

  if (opened) return <Stack screenOptions={screenOptions} />;
  if (progress === undefined || progress?.status === 'active') return <NativeWorkspaceLoading />;
  return <Redirect href="/" />;
}
