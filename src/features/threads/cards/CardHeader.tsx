/*
 * Draws the top row of a call card: glyph, title with duration, line mark, and the time at the far
 * end. While the call is live, a pulsing dot and a running clock take the place of the time. This
 * row is also what assistive technology reaches the card by, so its label, hint and value speak
 * for the whole card.
 */
import { useEffect, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { LineMarkGlyph } from '@/features/lines';
import { Pressable } from '@/platform/pressable';
import {
  callCardLabel,
  callClockTiming,
  elapsedLabel,
  joinPresent,
  stampTime,
  useCallNow,
  type CallCardModel,
  type PresentedCall,
} from '@/presentation';
import { Glyph, T, useLargeRows, useReducedMotion, useTokens } from '@/ui';
import { useLineMark } from '../useLineMark';

type CardHeaderProps = {
  ref: Ref<View>;
  call: PresentedCall;
  model: CallCardModel;
  /**
   * Hides the time from view only; the spoken label still has it.
   */
  stamped: boolean;
  onPress(): void;
};

export function CardHeader({ ref, call, model, stamped, onPress }: CardHeaderProps) {
  const { colors, touchTarget } = useTokens();
  // May be missing, in which case neither the row nor its label names a line.
  const mark = useLineMark(call.lineId);
  const time = stampTime(call.createdAt);
  // Of enlarged type, one line would end before the duration.
  const titleLines = useLargeRows() ? 2 : 1;
  return (
    <Pressable
      ref={ref}
      role="button"
      aria-label={callCardLabel(model, mark?.label, time)}
      accessibilityHint="Opens the call’s details."
      accessibilityValue={{ text: model.details }}
      onPress={onPress}
      style={[styles.header, { minHeight: touchTarget - 20 }]}
    >
      <Glyph name={model.glyph} size={18} color={colors[model.tone]} />
      <T
        variant="titleSmall"
        color={model.attention ? 'destructive' : 'label'}
        numberOfLines={titleLines}
        style={{ flexShrink: 1 }}
      >
        {joinPresent([model.title, model.duration])}
      </T>
      {mark && <LineMarkGlyph mark={mark} size={15} />}
      <View style={styles.time}>
        {model.live ? (
          <>
            <LiveDot />
            <LiveClock since={callClockTiming(call).startedAt} />
          </>
        ) : (
          !stamped && <CardTime>{time}</CardTime>
        )}
      </View>
    </Pressable>
  );
}

function CardTime({ children }: { children: string }) {
  return (
    <T variant="bodySmall" color="labelSecondary" tabular>
      {children}
    </T>
  );
}

/**
 * The current time is read here and not in CardHeader, so a tick renders this text again and not
 * the whole header.
 */
function LiveClock({ since }: { since: number }) {
  return <CardTime>{elapsedLabel(since, useCallNow(true))}</CardTime>;
}

/**
 * Fades from 1 to 0.35 in 700 ms and back in another 700, without end. With reduced motion it
 * stays opaque.
 */
function LiveDot() {
  const { colors } = useTokens();
  const still = useReducedMotion();
  const opacity = useSharedValue(1);
  useEffect(() => {
    // A cancelled animation leaves the opacity where it was, say at 0.6. Without this, a dot whose
    // motion is switched off would stay half faded.
    opacity.set(1);
    if (!still) opacity.set(withRepeat(withTiming(0.35, { duration: 700 }), -1, true));
    // The repeat has no end of its own, so it has to be stopped on unmount and before the effect
    // runs again.
    return () => cancelAnimation(opacity);
  }, [opacity, still]);
  const pulse = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return <Animated.View style={[styles.dot, { backgroundColor: colors.callAccept }, pulse]} />;
}

/**
 * The automatic start margin takes up the free width and so pushes the time to the end of the row.
 */
const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  time: { marginStart: 'auto', flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
