/*
 * Shows a saved follow-up with its mark and a button that switches it between done and pending. A
 * press saves the same text under the other status, and the outcome is settled together with a way
 * to try again. The row keeps no status of its own: the mark and the label change when a new
 * `followUp` arrives, and the mark then pops unless motion is reduced.
 */
import { memo, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import type { CallFollowUp } from '@/domain';
import { haptics } from '@/platform/haptics';
import { useLatestHandler } from '@/state';
import { Glyph, springTo, useReducedMotion, useTokens } from '@/ui';
import { CardAction } from '../kit/sheetActions';
import { useSettingSaveScope } from '@/workspace';
import { settleFollowUpSave, useFollowUpSave, type SaveFollowUp } from './followUpSave';
import { FollowUpText } from './FollowUpText';

type CallFollowUpRowProps = {
  followUp: CallFollowUp;
  connected: boolean;
  onSave: SaveFollowUp;
  /** Sets it off from what stands above it. */
  divider?: boolean;
};

/** A follow-up, with the button that marks it done or reopens it. */
export const CallFollowUpRow = memo(function CallFollowUpRow({
  followUp,
  connected,
  onSave,
  divider = true,
}: CallFollowUpRowProps) {
  const { space } = useTokens();
  const { busy, save } = useFollowUpSave(followUp.callId, followUp, onSave);
  const account = useSettingSaveScope();
  const done = followUp.status === 'done';

  // The handler refers to itself for the retry, which keeps the status first asked for. A retry of
  // 'done' therefore never turns into 'pending', even if the button's label has changed meanwhile.
  const ask: (status: CallFollowUp['status']) => void = useLatestHandler(async (status) => {
    // By the time of a second try, another device may have done it.
    if (followUp.status === status) return;
    haptics.select();
    // The save takes text and status together, so the unchanged text goes along.
    const result = await save(followUp.text, status);
    settleFollowUpSave({ callId: followUp.callId, account }, result, () => ask(status));
  });

  return (
    <View style={[styles.row, { gap: space.sm }, divider && styles.divided]}>
      <FollowUpMark done={done} />
      <FollowUpText text={followUp.text} done={done} />
      <CardAction
        label={done ? 'Undo' : 'Done'}
        accessibilityLabel={done ? 'Undo, reopen follow-up' : 'Mark follow-up done'}
        disabled={!connected || busy}
        onPress={() => ask(done ? 'pending' : 'done')}
      />
    </View>
  );
});

function FollowUpMark({ done }: { done: boolean }) {
  const { colors } = useTokens();
  const reducedMotion = useReducedMotion();
  const scale = useSharedValue(1);
  // Starts at the current value, so that a follow-up already done when the row mounts doesn't pop.
  const shown = useRef(done);
  useEffect(() => {
    if (shown.current === done) return;
    // Noted before the check for reduced motion. Otherwise, allowing motion again later would play
    // the pop for a change long since shown.
    shown.current = done;
    if (reducedMotion) return;
    // Jumps to 0.6 and springs back to 1, which makes the pop.
    scale.value = 0.6;
    scale.value = springTo(1, 'expressive');
  }, [done, reducedMotion, scale]);
  const popping = useAnimatedStyle(() => ({ transform: [{ scale: scale.value }] }));
  return (
    <Animated.View style={popping}>
      <Glyph
        name={done ? 'check_circle' : 'task_alt'}
        filled={done}
        size={18}
        color={done ? colors.success : colors.labelSecondary}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  divided: { marginTop: 2 },
});
