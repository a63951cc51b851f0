/*
 * Opens a slot beside the field and puts the send button in it. One spring between 0 and 1 drives
 * the slot's width, margin and scale together, and another rounds the button's corners under a
 * press. The button stays mounted while the slot is closed, so the slot also has to hide it from
 * touches and screen readers.
 */
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { leavesKeyboard } from '@/platform/leavesKeyboard';
import { Pressable } from '@/platform/pressable';
import { Glyph, useSpringValue, useTokens, withAlpha } from '@/ui';
import type { ReplyField } from './useReplyField';

const SIZE = 56;

/** The room for the send button, which opens once there is something to send. */
export function SendSlot({ field }: { field: ReplyField }) {
  // `sending` keeps the slot open even if the field no longer counts as typed, so that the spinner
  // stays in view.
  const open = field.typed || field.sending;
  // Unclamped, the spring could run past 1 and push the field about, or below 0 and ask for a
  // negative width.
  const progress = useSpringValue(open ? 1 : 0, 'standard', { overshootClamping: true });
  // Halfway, the slot is 28 wide with a margin of 4, and the button is at half size.
  const opening = useAnimatedStyle(() => ({
    width: progress.value * SIZE,
    marginLeft: progress.value * 8,
    transform: [{ scale: progress.value }],
  }));
  return (
    <Animated.View
      {...leavesKeyboard}
      aria-hidden={!open}
      style={[styles.slot, { pointerEvents: open ? 'auto' : 'none' }, opening]}
    >
      <SendFab field={field} />
    </Animated.View>
  );
}

function SendFab({ field }: { field: ReplyField }) {
  const { ready, sending, sendDisabled, send, guard } = field;
  // With the guard showing, the same press goes ahead despite the warning, so the label has to say
  // so.
  const label = guard.visible ? 'Send anyway' : 'Send reply';
  const { material, stateLayer } = useTokens();
  const [pressed, setPressed] = useState(false);
  const radius = useSpringValue(pressed ? 12 : 18, 'press');
  const corners = useAnimatedStyle(() => ({ borderRadius: radius.value }));
  // The colours follow `ready`, while `sendDisabled` alone decides whether a press counts. Fill
  // and ink switch as a pair to keep their contrast.
  const fill = ready ? material.primary : material.secondaryContainer;
  const ink = ready ? material.onPrimary : material.onSecondaryContainer;
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-busy={sending}
      disabled={sendDisabled}
      onceSeen={label}
      onPress={send}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
    >
      <Animated.View aria-hidden style={[styles.button, { backgroundColor: fill }, corners]}>
        {pressed && (
          <View
            style={[
              StyleSheet.absoluteFill,
              { backgroundColor: withAlpha(ink, stateLayer.pressed) },
            ]}
          />
        )}
        {sending ? (
          <ActivityIndicator size="small" color={ink} />
        ) : (
          <Glyph
            name="send"
            filled
            size={24}
            color={ready ? ink : withAlpha(ink, stateLayer.disabledContent)}
          />
        )}
      </Animated.View>
    </Pressable>
  );
}

/**
 * The button keeps its full 56 and is clipped by the slot, so it is uncovered as the slot widens,
 * not squashed.
 */
const styles = StyleSheet.create({
  slot: { height: SIZE, alignItems: 'flex-end', overflow: 'hidden' },
  button: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
});
