/*
 * The onboarding step where the owner picks a voice, the starting rules and the call choices. The
 * main button saves the call choices, and where to go afterwards is handed to useCallChoices.
 * Rules and call choices share one chooser sheet, which opens when either passes its items up
 * through setChooser.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { OnboardingScaffold, type OnboardingAction } from '@/features/numbers';
import { useVoiceSettings, voiceName, type VoiceView } from '@/features/settings';
import { haptics } from '@/platform/haptics';
import { useVizezState } from '@/workspace';
import { stepPath } from '../steps/stepOrder';
import { useOnboardingStep } from '../steps/useOnboardingStep';
import { ChooserSheet, type Chooser } from './ChooserSheet';
import { StartingRules } from './StartingRules';
import { useCallChoices } from './useCallChoices';
import { VoiceChoice } from './VoiceChoice';
import { YourCalls } from './YourCalls';

export function AssistantStep() {
  const { skipped, next, finish, leaveSkipped } = useOnboardingStep('assistant');
  // Undefined means that onboarding goes on: the button then says Continue and the 'ready' step is
  // pushed. A skipped step, or one followed by 'numbers', ends here and says Start.
  const ending = skipped ? leaveSkipped : next === 'numbers' ? finish : undefined;
  const calls = useCallChoices(ending ?? (() => router.push(stepPath('ready'))));
  const voice = useVoiceSettings();
  const connected = useVizezState((vizez) => vizez.connected);
  const [chooser, setChooser] = useState<Chooser>();
  const goOn = ending ? 'Start' : 'Continue';
  return (
    <>
      <OnboardingScaffold
        hero={{ glyph: 'graphic_eq', assistant: true }}
        title="Meet your assistant"
        subtitle="Pick how it sounds. It always says it's an assistant."
        primary={{
          label: calls.saving ? 'Saving…' : connected ? goOn : 'Reconnect to start',
          disabled: calls.saving || !connected,
          onPress: () => void calls.save(),
        }}
        secondary={sampleAction(voice)}
      >
        <VoiceChoice settings={voice} />
        <StartingRules open={setChooser} />
        <YourCalls choices={calls.choices} change={calls.change} open={setChooser} />
      </OnboardingScaffold>
      <ChooserSheet chooser={chooser} onClose={() => setChooser(undefined)} />
    </>
  );
}

/**
 * One play call serves both labels. The button reads Stop only when the preview belongs to the
 * chosen voice; a preview of another voice leaves it at Hear.
 */
function sampleAction({ persona: { voice }, preview, play, canPlay }: VoiceView): OnboardingAction {
  return {
    label: preview?.voice === voice ? 'Stop' : `Hear ${voiceName(voice)}`,
    disabled: !canPlay(voice),
    onPress() {
      haptics.select();
      play(voice);
    },
  };
}
