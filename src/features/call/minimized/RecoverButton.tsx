/*
 * Draws the recovery action of a minimized call as one compact button, with colours and height set
 * by the bar that holds it. A press gives haptic feedback and then passes the action's kind to
 * `recover`.
 */
import { firstWord } from '@/presentation';
import { MaterialButton, useTokens, type ButtonColors } from '@/ui';
import { ButtonText } from '../controls/ButtonText';
import { haptic } from '../haptic';
import type { CallRecovery, OngoingCallActions } from './ongoingCallSummary';

/**
 * The action can't be null here, so callers check `recovery?.action` before they place the button.
 */
type RecoverButtonProps = {
  action: NonNullable<CallRecovery['action']>;
  recover: OngoingCallActions['recover'];
  colors: ButtonColors;
  height: number;
};

/**
 * The visible text is cut to the label's first word to save width, and the full label goes to
 * screen readers.
 */
export function RecoverButton({ action, recover, colors, height }: RecoverButtonProps) {
  return (
    <MaterialButton
      colors={colors}
      minHeight={height}
      accessibilityLabel={action.label}
      onPress={() => {
        haptic.toggle();
        recover(action.kind);
      }}
      style={{ paddingHorizontal: useTokens().space.lg }}
    >
      <ButtonText variant="labelLarge">{firstWord(action.label)}</ButtonText>
    </MaterialButton>
  );
}
