import { useEffect } from 'react';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { ContentGlyph, springTo, useReducedMotion } from '@/ui';

type MenuGlyphProps = { open: boolean; size: number; label: string };

/** The arrow of a button, which turns over while its menu is open. */
export function MenuGlyph({ open, size, label }: MenuGlyphProps) {
  const still = useReducedMotion();
  const degrees = useSharedValue(0);
  useEffect(() => {
    const target = open ? 180 : 0;
    degrees.value = still ? target : springTo(target, 'effects');
  }, [degrees, open, still]);
  const turn = useAnimatedStyle(() => ({ transform: [{ rotate: `${degrees.value}deg` }] }));
  return (
    <Animated.View role="img" aria-label={label} style={turn}>
      <ContentGlyph name="arrow_drop_down" size={size} />
    </Animated.View>
  );
}
