/*
 * Draws a switch from two plain views, a track and a thumb inside it, and takes no touches of its
 * own. The value and the disabled flag pick the colours, which change at once with the render. The
 * value alone also sets a target of 0 or 1 for one shared number, and the thumb's place and size
 * both follow that number, so they can't drift apart.
 */
import { useEffect, useMemo, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { springTo } from '../motion';
import { useReducedMotion, useTokens, withAlpha } from '../theme';

/** The colours of a switch that is on and can't be changed. */
export function useSwitchColors() {
  const { hex, stateLayer } = useTokens();
  const { tint, onTint } = hex;
  // The object keeps its identity until one of the listed tokens changes.
  return useMemo(
    () => ({
      disabledCheckedTrackColor: withAlpha(tint, stateLayer.disabledContent),
      disabledCheckedThumbColor: onTint,
    }),
    [tint, onTint, stateLayer],
  );
}

export type MaterialSwitchProps = { value: boolean; disabled?: boolean };

/** A Material switch that only shows a value: what it stands in is pressed and read out. */
export function MaterialSwitch({ value, disabled = false }: MaterialSwitchProps) {
  const colors = useColors(value, disabled);
  return (
    <View
      aria-hidden
      style={[styles.track, { backgroundColor: colors.track, borderColor: colors.border }]}
    >
      <Animated.View
        style={[styles.thumb, { backgroundColor: colors.thumb }, useThumbMotion(value)]}
      />
    </View>
  );
}

/** The thumb slides over and grows when the switch turns on. */
function useThumbMotion(value: boolean) {
  const still = useReducedMotion();
  const target = value ? 1 : 0;
  const on = useSharedValue(target);
  // Holds the last target sent to the thumb. It starts equal to the target, so a switch that
  // mounts on shows no slide, and a change of the motion setting alone starts nothing.
  const shown = useRef(target);
  useEffect(() => {
    if (shown.current === target) return;
    shown.current = target;
    on.value = still ? target : springTo(target, 'standard');
  }, [on, still, target]);
  // Off gives a shift of 0 and a scale of 2/3, so the thumb of 24 looks 16 wide; on gives a shift
  // of 20 at full size. The shift stands before the scale, so the scale doesn't shorten it.
  return useAnimatedStyle(() => ({
    transform: [{ translateX: 20 * on.value }, { scale: (2 + on.value) / 3 }],
  }));
}

function useColors(value: boolean, disabled: boolean) {
  const { material, stateLayer } = useTokens();
  const { disabledCheckedTrackColor, disabledCheckedThumbColor } = useSwitchColors();
  if (value) {
    return disabled
      ? {
          track: disabledCheckedTrackColor,
          border: 'transparent',
          thumb: disabledCheckedThumbColor,
        }
      : { track: material.primary, border: material.primary, thumb: material.onPrimary };
  }
  // Thins the track and border of a disabled switch that is off; its thumb takes the disabled
  // content strength instead.
  const faint = (color: string) => withAlpha(color, stateLayer.disabledContainer);
  return disabled
    ? {
        track: faint(material.surfaceContainerHighest),
        border: faint(material.onSurface),
        thumb: withAlpha(material.onSurface, stateLayer.disabledContent),
      }
    : {
        track: material.surfaceContainerHighest,
        border: material.outline,
        thumb: material.outline,
      };
}

/**
 * The border leaves 48 of the track's 52 inside. The thumb fills 2 to 26 when off and 22 to 46
 * when on, which leaves 2 at either end.
 */
const styles = StyleSheet.create({
  track: {
    width: 52,
    height: 32,
    borderRadius: 16,
    borderWidth: 2,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  thumb: { width: 24, height: 24, borderRadius: 12, marginStart: 2 },
});
