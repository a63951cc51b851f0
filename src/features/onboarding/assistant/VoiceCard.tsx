/*
 * A card for one assistant voice, which works as a radio button and also plays a sample. The
 * parent decides what is chosen and which phase the sample is in; the card only reports presses
 * with its voice. The phase drives the status text, the hint for screen readers and the pulsing
 * wave, while being chosen drives the colours, the tick and the corners.
 */
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import type { AssistantVoice } from '@/domain';
import { Pressable } from '@/platform/pressable';
import { Glyph, T, useReducedMotion, useSpringValue, useTokens } from '@/ui';

type SamplePhase = 'preparing' | 'playing' | undefined;

type VoiceCardProps = {
  voice: AssistantVoice;
  name: string;
  chosen: boolean;
  phase: SamplePhase;
  onPress: (voice: AssistantVoice) => void;
};

/**
 * The key 'none' stands in for an undefined phase, which can't be looked up itself.
 */
const phaseTexts = { none: 'Tap to hear', preparing: 'Getting a sample…', playing: 'Playing' };

/**
 * The memo only helps while onPress stays the same function between renders. Since the card passes
 * its voice along, one function can serve all the cards.
 */
export const VoiceCard = memo(function VoiceCard(card: VoiceCardProps) {
  const { voice, name, chosen, phase, onPress } = card;
  const { material, radius, ripple } = useTokens();
  const corner = useSpringValue(chosen ? radius.choiceChosen : radius.choice, 'expressive');
  const shape = useAnimatedStyle(() => ({ borderRadius: corner.value }));
  // A chosen card keeps its border in the colour of its ground: dropping the border would shift
  // the content by its width of 1.
  const ground = chosen
    ? { backgroundColor: material.tertiaryContainer, borderColor: material.tertiaryContainer }
    : { borderColor: material.outlineVariant };
  return (
    <Animated.View style={[styles.frame, ground, shape]}>
      <Pressable
        role="radio"
        aria-label={name}
        aria-checked={chosen}
        accessibilityHint={
          phase === 'playing' ? 'Stops the sample' : 'Chooses this voice and plays a sample'
        }
        android_ripple={{ color: ripple, foreground: true }}
        onPress={() => onPress(voice)}
        style={styles.card}
      >
        <VoiceTitle name={name} chosen={chosen} />
        <VoiceStatus phase={phase} chosen={chosen} />
      </Pressable>
    </Animated.View>
  );
});

function VoiceTitle({ name, chosen }: { name: string; chosen: boolean }) {
  const { colors } = useTokens();
  return (
    <View style={styles.line}>
      <T variant="titleMedium" color={chosen ? 'onAssistantSoft' : 'label'} style={styles.text}>
        {name}
      </T>
      {chosen && <Glyph filled name="check_circle" size={22} color={colors.onAssistantSoft} />}
    </View>
  );
}

function VoiceStatus({ phase, chosen }: { phase: SamplePhase; chosen: boolean }) {
  return (
    <View style={styles.line}>
      <SampleWave phase={phase} />
      <T variant="bodySmall" color={chosen ? 'onAssistantSoft' : 'assistant'} style={styles.text}>
        {phaseTexts[phase ?? 'none']}
      </T>
    </View>
  );
}

function SampleWave({ phase }: { phase: SamplePhase }) {
  const { colors } = useTokens();
  // The hook stands first in the condition so that it runs on each render. Behind the phase test
  // it would be skipped whenever nothing plays, which breaks the rules of hooks.
  const pulsing = !useReducedMotion() && phase === 'playing';
  const opacity = useSharedValue(1);
  useEffect(() => {
    // Repeats without end and in both directions: 420 ms down to 0.35 and 420 ms back to 1, so a
    // full pulse takes 840 ms. When playing stops, the opacity is set straight back to 1.
    opacity.value = pulsing ? withRepeat(withTiming(0.35, { duration: 420 }), -1, true) : 1;
    // An endless animation doesn't stop by itself, so it is cancelled on unmount and before the
    // effect runs again.
    return () => cancelAnimation(opacity);
  }, [opacity, pulsing]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return (
    <Animated.View style={pulse}>
      <Glyph name="graphic_eq" size={20} color={colors.assistant} />
    </Animated.View>
  );
}

/**
 * The frame clips its content, so the press ripple follows the animated corners.
 */
const styles = StyleSheet.create({
  frame: { flex: 1, borderWidth: 1, overflow: 'hidden' },
  card: { flexGrow: 1, minHeight: 84, padding: 14, gap: 8, justifyContent: 'space-between' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { flex: 1 },
});
