/*
 * Shows the end of a call by fading a red end button into a green check mark. One spring,
 * `progress`, drives both layers: it rests at 0 while the answer is awaited and runs to 1 when it
 * has come. The spoken status and the line about notes follow the same flag, so neither appears
 * early.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { haptics } from '@/platform/haptics';
import { Glyph, spokenAs, T, useSpringValue, useTokens } from '@/ui';
import { centred, disc } from '../boxes';
import type { CallView } from '../model/callView';

/**
 * The same measures as the full-size EndButton, so the picture starts where that button stood.
 */
const WIDTH = 200;
const HEIGHT = 96;
const NOTES = 'Notes on the way';

export type CallEnding = {
  /** The owner pressed End here, and feels the answer. */
  confirm: boolean;
  /** That answer is still to come. */
  awaited?: boolean;
};

/** The end button turns into a check mark once the call is known to have ended. */
export function EndedDock({ view, confirm, awaited = false }: CallEnding & { view: CallView }) {
  const { colors, space } = useTokens();
  // Notes are promised only if a transcript was being kept and at least one turn is in it.
  const leavesNotes = view.recording.transcript && view.turns.length > 0;
  // Starting from 0 also lets the change play when the dock appears with the answer already known.
  const progress = useSpringValue(awaited ? 0 : 1, 'expressive', { from: 0 });
  // Depends on `confirm` alone, so redrawing the dock doesn't repeat the vibration.
  useEffect(() => {
    if (confirm) haptics.confirm();
  }, [confirm]);

  // The fades overlap from 0.2 to 0.6: at 0.4 both layers are one third opaque. Clamping keeps the
  // opacity between 0 and 1 if the spring overshoots.
  const going = useAnimatedStyle(() => ({
    opacity: interpolate(progress.value, [0, 0.6], [1, 0], 'clamp'),
    transform: [{ scale: 1 - 0.3 * progress.value }],
  }));
  // The scale isn't clamped, so an overshoot would show as a slight swell of the check mark.
  const coming = useAnimatedStyle(() => ({
    opacity: interpolate(progress.value, [0.2, 0.8], [0, 1], 'clamp'),
    transform: [{ scale: 0.6 + 0.4 * progress.value }],
  }));
  // While the answer is awaited the dock is hidden from screen readers, which keeps them from
  // announcing an end that isn't certain.
  return (
    <View
      {...(awaited ? { 'aria-hidden': true } : spokenAs(leavesNotes ? NOTES : 'Call ended'))}
      role="status"
      aria-live="polite"
      style={{ alignItems: 'center', gap: space.md }}
    >
      <View style={[centred, { width: WIDTH, height: HEIGHT }]}>
        <Animated.View
          style={[disc(HEIGHT, colors.callEnd), { position: 'absolute', width: WIDTH }, going]}
        >
          <Glyph name="call_end" filled size={36} color={colors.onCallEnd} />
        </Animated.View>
        <Animated.View style={[disc(HEIGHT, colors.callAccept), coming]}>
          <Glyph name="check" size={40} color={colors.onCallAccept} />
        </Animated.View>
      </View>
      {leavesNotes && !awaited && (
        <T variant="bodyMedium" color="labelSecondary">
          {NOTES}
        </T>
      )}
    </View>
  );
}
