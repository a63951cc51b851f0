/*
 * Shows the position in the setup as a row of dots, the current one wider and in the primary
 * color. Screen readers get the row as a single progress bar.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { useTokens } from '@/ui';
import type { OnboardingStep } from '../progress/progressRecord';
import { onboardingDots, stepIndex } from './stepOrder';

export const StepDots = memo(function StepDots({ step }: { step: OnboardingStep }) {
  const { material } = useTokens();
  // Counted from zero, so the label adds one: position 0 is read as step 1.
  const position = stepIndex(step);
  return (
    <View
      accessible
      role="progressbar"
      aria-label={`${onboardingDots[position]}, step ${position + 1} of ${onboardingDots.length}`}
      style={{ flexDirection: 'row', alignItems: 'center', gap: 6 }}
    >
      {onboardingDots.map((dot, index) => (
        <View
          key={dot}
          style={{
            width: index === position ? 24 : 8,
            height: 8,
            borderRadius: 4,
            backgroundColor: index === position ? material.primary : material.outlineVariant,
          }}
        />
      ))}
    </View>
  );
});

/**
 * Returns a function because the header calls for something to render, not a finished element.
 */
export const dotsTitle = (step: OnboardingStep) => () => <StepDots step={step} />;
