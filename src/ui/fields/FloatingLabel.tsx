/*
 * Draws the label once and moves it by a transform between the middle of the field and
 * `floatedTop`, where it is smaller.
 */
import Animated, { cubicBezier } from 'react-native-reanimated';
import { T } from '../text';
import { useReducedMotion, type ColorRole } from '../theme';
import { labelScale, useFieldMetrics } from './fieldLook';

/**
 * With these points progress is 1 - (1 - t)², so at half the time the label has gone three
 * quarters of its way.
 */
const easeOutQuadratic = () => cubicBezier(1 / 3, 2 / 3, 2 / 3, 1);

type Props = { label: string; floated: boolean; floatedTop: number; color: ColorRole };

/** Lies in the empty field like a placeholder, and above the text otherwise. */
export function FloatingLabel({ label, floated, floatedTop, color }: Props) {
  const still = useReducedMotion();
  // At the ordinary text size this is 16, so a `floatedTop` of 8 moves the label up by 8. Scaling
  // from the top left keeps its start in place.
  const { centred } = useFieldMetrics();
  return (
    <Animated.View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={{
        position: 'absolute',
        top: centred,
        start: 16,
        pointerEvents: 'none',
        transformOrigin: 'top left',
        transform: floated
          ? [{ translateY: floatedTop - centred }, { scale: labelScale }]
          : [{ translateY: 0 }, { scale: 1 }],
        transitionProperty: 'transform',
        transitionDuration: still ? 0 : 150,
        transitionTimingFunction: easeOutQuadratic(),
      }}
    >
      <T variant="bodyLarge" color={color} numberOfLines={1}>
        {label}
      </T>
    </Animated.View>
  );
}
