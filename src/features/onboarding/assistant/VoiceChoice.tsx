/*
 * Lets the owner hear and pick the assistant's voice from a row of cards. A press both chooses the
 * voice and plays its sample, and every card compares itself with one optimistic value, so the
 * mark can move before the save is done.
 */
import { View } from 'react-native';
import type { AssistantVoice } from '@/domain';
import { assistantVoiceChoices, sampleStatus, type VoiceView } from '@/features/settings';
import { useOptimisticSetting } from '@/features/settings-kit';
import { haptics } from '@/platform/haptics';
import { useLatestHandler } from '@/state';
import { VoiceCard } from './VoiceCard';

export function VoiceChoice({ settings }: { settings: VoiceView }) {
  const chosen = useOptimisticSetting(
    settings.persona.voice,
    settings.chooseVoice,
    undefined,
    "Couldn't save your assistant's voice.",
    { retry: 'idempotent' },
  );
  const press = useLatestHandler((voice: AssistantVoice) => {
    // A press on the voice that is already chosen saves nothing and gives no haptic, but still
    // plays the sample again.
    if (voice !== chosen.value) {
      haptics.select();
      chosen.set(voice);
    }
    settings.play(voice);
  });
  return (
    <View role="radiogroup" aria-label="Voice" style={{ flexDirection: 'row', gap: 8 }}>
      {assistantVoiceChoices.map(({ id, label }) => (
        <VoiceCard
          key={id}
          voice={id}
          name={label}
          chosen={id === chosen.value}
          phase={sampleStatus(settings, id).phase}
          onPress={press}
        />
      ))}
    </View>
  );
}
