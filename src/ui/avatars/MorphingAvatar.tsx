import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { motionTokens } from '../motion/motionTokens';
import { useReducedMotion } from '../theme';
import { AvatarMonogram } from './AvatarMonogram';
import { ShapeFace } from './ShapeFace';
import { useAvatarLook } from './useAvatarLook';

/** A person on a disc that turns into the favourites' cookie, and back. */
export function MorphingAvatarContent({
  name,
  diameter,
  favourite,
}: {
  name: string;
  diameter: number;
  favourite: boolean;
}) {
  const { initials, fill, ink } = useAvatarLook(name);
  const { disc, cookie } = cookieMorph(favourite, !useReducedMotion());
  return (
    <View style={[styles.centred, { width: diameter, height: diameter }]}>
      <Animated.View style={[StyleSheet.absoluteFill, disc]}>
        <ShapeFace shape="circle" size={diameter} color={fill} />
      </Animated.View>
      <Animated.View style={[StyleSheet.absoluteFill, cookie]}>
        <ShapeFace shape="cookie9" size={diameter} color={fill} />
      </Animated.View>
      <AvatarMonogram initials={initials} size={diameter} ink={ink} />
    </View>
  );
}

/**
 * The styles of a disc and a cookie of one colour that lie on each other and show as either one:
 * the other is made just small enough to hide behind it.
 */
export function cookieMorph(cookie: boolean, animate: boolean) {
  const scaledTo = (scale: number) => ({
    transform: [{ scale }],
    ...(animate && {
      transitionProperty: 'transform' as const,
      transitionDuration: motionTokens.duration.standard,
    }),
  });
  return { disc: scaledTo(cookie ? 0.9 : 1), cookie: scaledTo(cookie ? 1 : 0.95) };
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
});
