/*
 * Draws the star that puts a number on the shortlist or takes it off. The saved flag belongs to
 * the caller: a press only reports, and the look moves once the flag comes back changed. One
 * spring value drives colour, corners and size together.
 */
import { StyleSheet } from 'react-native';
import Animated, { interpolate, interpolateColor, useAnimatedStyle } from 'react-native-reanimated';
import { formatVizezNumber } from '@/domain';
import { Pressable } from '@/platform/pressable';
import { selectedState } from '@/platform/selectedState';
import { Glyph, useSpringValue, useTokens, withAlpha } from '@/ui';

type ShortlistStarProps = { number: string; saved: boolean; onPress: () => void };

export function ShortlistStar({ number, saved, onPress }: ShortlistStarProps) {
  const { colors } = useTokens();
  const progress = useSpringValue(saved ? 1 : 0, 'expressive');
  // Starts from the tonal colour with no opacity, so that the fill fades in without passing
  // through another hue.
  const fills = [withAlpha(colors.tonal, 0), colors.tonal];
  // The size peaks halfway, in both directions: 1.09 at a progress of 0.25, 1.18 at 0.5, and 1
  // again at either end.
  const look = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(progress.value, [0, 1], fills),
    borderRadius: interpolate(progress.value, [0, 1], [20, 12]),
    transform: [{ scale: interpolate(progress.value, [0, 0.5, 1], [1, 1.18, 1]) }],
  }));
  const shown = formatVizezNumber(number);
  return (
    <Pressable
      role="button"
      aria-label={saved ? `Remove ${shown} from shortlist` : `Add ${shown} to shortlist`}
      {...selectedState(saved)}
      onPress={onPress}
      style={styles.target}
    >
      <Animated.View style={[styles.mark, look]}>
        <Glyph name="star" filled={saved} color={saved ? colors.onTonal : colors.labelSecondary} />
      </Animated.View>
    </Pressable>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
/**
 * The mark measures 40, but the area that takes the press is 48.
 */
const styles = StyleSheet.create({
  target: { ...centred, width: 48, height: 48, marginEnd: 8 },
  mark: { ...centred, width: 40, height: 40 },
});
