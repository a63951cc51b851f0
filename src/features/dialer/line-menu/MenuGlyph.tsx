import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { ContentGlyph, useSpringValue } from '@/ui';

type MenuGlyphProps = { open: boolean; size: number; label: string };

/** The arrow of a button, which turns over while its menu is open. */
export function MenuGlyph({ open, size, label }: MenuGlyphProps) {
  const degrees = useSpringValue(open ? 180 : 0, 'effects');
  const turn = useAnimatedStyle(() => ({ transform: [{ rotate: `${degrees.value}deg` }] }));
  return (
    <Animated.View role="img" aria-label={label} style={turn}>
      <ContentGlyph name="arrow_drop_down" size={size} />
    </Animated.View>
  );
}
