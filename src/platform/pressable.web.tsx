/*
 * Draws a pressable in the browser and makes up its ripple and wider hit area from extra children.
 * With `onceSeen` set, `SeenFirst` gets `draw` and calls it back with its own `isAimed` test;
 * otherwise `draw` runs directly. Both ways end in `withoutSecondTaps`, which wraps the press
 * handlers.
 */
import {
  Pressable as PlainPressable,
  StyleSheet,
  View,
  type PressableAndroidRippleConfig,
  type PressableStateCallbackType,
  type ViewStyle,
} from 'react-native';
import { hitArea } from './hitArea';
import type * as Phone from './pressable';
import { withoutSecondTaps, type FingerDown } from './secondTap';
import { SeenFirst } from './seenFirst';

type PointerState = PressableStateCallbackType & { hovered?: boolean };

export const Pressable: typeof Phone.Pressable = ({ onceSeen, ...pressable }) => {
  if (onceSeen === undefined) return draw(pressable);
  return <SeenFirst words={onceSeen} pressable={pressable} draw={draw} />;
};

/** A browser gives a pressable neither the ripple nor the wider hit area that a phone does. */
function draw(
  {
    android_ripple: ripple,
    hitSlop,
    children,
    style,
    repeatedly,
    ...rest
  }: Phone.PlainPressableProps,
  isAimed?: (down: FingerDown) => boolean,
) {
  // The guarded handlers are spread after `rest` so that they replace the caller's own. The order
  // of the children is the order of painting: a foreground ripple comes last and lies over the
  // content.
  return (
    <PlainPressable
      {...rest}
      {...withoutSecondTaps(rest, repeatedly, isAimed)}
      // The wider area is a child that stands out, so the pressable may not clip it.
      style={(state) => [
        typeof style === 'function' ? style(state) : style,
        hitSlop != null && { overflow: 'visible' },
      ]}
    >
      {(state) => (
        <>
          {hitSlop != null && <View style={hitArea(hitSlop)} />}
          {ripple && !ripple.foreground && <Ripple {...ripple} state={state} />}
          {typeof children === 'function' ? children(state) : children}
          {ripple?.foreground && <Ripple {...ripple} state={state} />}
        </>
      )}
    </PlainPressable>
  );
}

function Ripple({
  color,
  radius,
  state: { pressed, hovered },
}: PressableAndroidRippleConfig & { state: PointerState }) {
  // A radius of 20 makes a 40 by 40 circle, and the margin of -20 brings its centre back to the
  // middle. Without a radius the ripple fills the whole layer.
  const circle: ViewStyle | false = radius != null && {
    top: '50%',
    left: '50%',
    width: 2 * radius,
    height: 2 * radius,
    margin: -radius,
    borderRadius: radius,
  };
  // It stays mounted at opacity 0, as the transition needs an element to fade.
  return (
    <View
      style={[
        styles.layer,
        styles.ripple,
        circle,
        { backgroundColor: color ?? undefined, opacity: pressed ? 1 : hovered ? 0.6 : 0 },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  layer: { position: 'absolute', inset: 0 },
  // Values that only a style sheet of the browser knows.
  ripple: {
    borderRadius: 'inherit',
    pointerEvents: 'none',
    transitionProperty: 'opacity',
    transitionDuration: '100ms',
  } as ViewStyle,
});
