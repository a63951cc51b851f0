/*
 * Draws a radio choice and a separate sample button for one voice. What the sample shows comes
 * from the page's shared view through `sampleStatus`, so the row keeps no state of its own.
 * Choosing goes up through `onChoose`, while hearing goes straight to `view.play`, so a voice can
 * be heard without being chosen.
 */
import { StyleSheet, View } from 'react-native';
import type { AssistantVoice } from '@/domain';
import { haptics } from '@/platform/haptics';
import { Pressable } from '@/platform/pressable';
import { buttonColors, GlyphButton, RadioButton, T, useTokens, WavyProgressBar } from '@/ui';
import { voiceName } from './personaWording';
import { sampleStatus, type VoiceView } from './useVoiceSettings';

type VoiceRowProps = {
  view: VoiceView;
  voice: AssistantVoice;
  selected: boolean;
  onChoose: () => void;
};

/** A voice to choose, and beside it the button that lets it be heard. */
export function VoiceRow({ view, voice, selected, onChoose }: VoiceRowProps) {
  const { material, ripple, stateLayer } = useTokens();
  // Both are undefined unless the sample is of this voice. While preparing there is a status text,
  // while playing there is the progress bar instead, and in both phases the button offers to stop.
  const { phase, status } = sampleStatus(view, voice);
  const label = voiceName(voice);
  const disabled = !view.editable;
  return (
    <View style={styles.row}>
      <Pressable
        role="radio"
        aria-label={label}
        aria-checked={selected}
        aria-disabled={disabled}
        disabled={disabled}
        android_ripple={{ color: ripple, foreground: true }}
        style={styles.choice}
        onPress={() => {
          // A press on the voice that is already chosen gives no haptic and causes no save.
          if (selected) return;
          haptics.select();
          onChoose();
        }}
      >
        <RadioButton selected={selected} disabled={disabled} />
        <View style={[styles.texts, disabled && { opacity: 1 - stateLayer.disabledContent }]}>
          <T>{label}</T>
          {phase === 'playing' && <WavyProgressBar label={`${label}'s sample`} />}
          {status && (
            <T variant="bodyMedium" color="labelSecondary" aria-live="polite">
              {status}
            </T>
          )}
        </View>
      </Pressable>
      <GlyphButton
        label={phase ? `Stop ${label}'s sample` : `Hear ${label}`}
        glyph={phase ? 'stop' : 'play_arrow'}
        filled
        colors={buttonColors('tonal', false, material)}
        disabled={!view.canPlay(voice)}
        onPress={() => {
          // The same call starts and stops: `play` ends the sample when this voice is the one
          // being sampled.
          haptics.select();
          view.play(voice);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingEnd: 12 },
  choice: {
    flex: 1,
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 16,
    paddingVertical: 8,
  },
  texts: { flex: 1, minWidth: 0, gap: 4 },
});
