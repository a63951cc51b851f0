/*
 * Draws the play and pause control and gives screen readers its label, position and skip actions.
 * It holds no playback state: `playing` and `loading` come in as props, and presses and skips go
 * out through callbacks. The label and the accessibility props are built by plain exported
 * functions, so another control can speak in the same way.
 */
import { ActivityIndicator, StyleSheet, type ViewProps } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { Pressable } from '@/platform/pressable';
import { Glyph, useSpringValue, useTokens } from '@/ui';
import { playerSizes, type PlayerSize } from './playerSizes';

const SKIP_SECONDS = 10;

type PlayButtonProps = {
  playing: boolean;
  loading: boolean;
  size: PlayerSize;
  /** "0:42 of 3:05". */
  position: string;
  /** Back for seconds below 0. */
  onSkip: (seconds: number) => void;
  onPress: () => void;
};

/** A rounded square at rest, a circle while it plays. */
export function PlayButton({ playing, loading, size, position, onSkip, onPress }: PlayButtonProps) {
  // `hitSlop` adds half of what the button lacks on each side: a target of 48 around a button of
  // 40 would give 4. A button larger than the target gets 0, not a negative slop.
  const { material, ripple, touchTarget } = useTokens();
  const { button, corner, glyph } = playerSizes[size];
  // Loading already counts as playing, so the shape changes at the press and not when sound
  // begins. On a card the radius goes from 12 to 20, half of 40.
  const radius = useSpringValue(playing || loading ? button / 2 : corner, 'expressive');
  const shape = useAnimatedStyle(() => ({ borderRadius: radius.value }));
  return (
    <Pressable
      role="button"
      aria-label={playLabel(playing, loading)}
      aria-busy={loading}
      {...playAccessibility(position, onSkip)}
      onPress={onPress}
      hitSlop={Math.max(0, (touchTarget - button) / 2)}
      android_ripple={{ color: ripple, borderless: true, foreground: true, radius: button / 2 }}
      style={{ width: button, height: button }}
    >
      <Animated.View
        aria-hidden
        style={[styles.face, { backgroundColor: material.primary }, shape]}
      >
        {loading ? (
          <ActivityIndicator size="small" color={material.onPrimary} />
        ) : (
          <Glyph
            name={playing ? 'pause' : 'play_arrow'}
            filled
            size={glyph}
            color={material.onPrimary}
          />
        )}
      </Animated.View>
    </Pressable>
  );
}

/**
 * Says "Pause" while loading too, because a press then calls off the start.
 */
export function playLabel(playing: boolean, loading: boolean): string {
  return `${playing || loading ? 'Pause' : 'Play'} recording`;
}

/** A screen reader can't drag along the track, so the button tells the position and skips. */
export function playAccessibility(position: string, onSkip: (seconds: number) => void): ViewProps {
  return {
    accessibilityValue: { text: position },
    accessibilityActions: [
      { name: 'skipForward', label: `Skip forward ${SKIP_SECONDS} seconds` },
      { name: 'skipBack', label: `Skip back ${SKIP_SECONDS} seconds` },
    ],
    // The names must match those in `accessibilityActions`. The skip isn't bounded here;
    // `VoiceprintPlayer` clamps the target to the recording.
    onAccessibilityAction({ nativeEvent: { actionName } }) {
      if (actionName === 'skipForward') onSkip(SKIP_SECONDS);
      if (actionName === 'skipBack') onSkip(-SKIP_SECONDS);
    },
  };
}

const styles = StyleSheet.create({
  face: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
