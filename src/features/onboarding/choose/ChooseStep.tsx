/*
 * Asks how the owner's number should be used and shows the possible answers as one radio group.
 * The choices, the chosen id and the way onward come from `useNumberChoice`; the page passes
 * presses back to it and shows the number with its carrier above the cards.
 */
import { Redirect } from 'expo-router';
import { View } from 'react-native';
import { formatVizezNumber } from '@/domain';
import { OnboardingScaffold } from '@/features/numbers';
import { joinPresent } from '@/presentation';
import { T, useTokens } from '@/ui';
import { carrierName } from '../steps/setupNumbers';
import { setupType } from '../steps/setupType';
import { stepPath } from '../steps/stepOrder';
import { ChoiceCard } from './ChoiceCard';
import { useNumberChoice } from './useNumberChoice';

/**
 * Serves as the heading and as the spoken name of the radio group, so both stay the same.
 */
const question = 'How should Zandle work with your number?';

export function ChooseStep() {
  const { space } = useTokens();
  const { setup, choices, chosen, choose, proceed } = useNumberChoice();
  // Without a number there is nothing to choose for, so the owner is sent to the step that asks
  // for it. This comes after the hooks, which have to run on every render.
  if (!setup.cell) return <Redirect href={stepPath('your-number')} />;
  return (
    <OnboardingScaffold
      compactHeading
      title={question}
      primary={{ label: 'Continue', onPress: proceed }}
    >
      <T
        variant={setupType.question}
        color="labelSecondary"
        style={{ marginTop: -space.md, paddingHorizontal: space.sm }}
      >
        {joinPresent([formatVizezNumber(setup.cell), carrierName(setup.carrier)])}
      </T>
      <View role="radiogroup" aria-label={question} style={{ gap: space.sm }}>
        {choices.map((choice) => (
          <ChoiceCard
            key={choice.id}
            choice={choice}
            chosen={choice.id === chosen}
            onPress={() => choose(choice.id)}
          />
        ))}
      </View>
    </OnboardingScaffold>
  );
}
