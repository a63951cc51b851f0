/*
 * Draws the call key from one shared state that says whether it is off, busy and what hint to
 * speak. The press passes the last dialled number from that state to the caller, which decides
 * what to do with it.
 */
import { Glyph, useTokens } from '@/ui';
import { useCallKeyState } from '../dial/dialState';
import { ActionKey, useDisabledKeyColors } from './ActionKey';

type CallKeyProps = { size?: number; onCall(lastDialled: string): void };

/** While a call is being prepared it keeps its colour, and takes no press. */
export function CallKey({ size = 136, onCall }: CallKeyProps) {
  const { colors } = useTokens();
  const { off, busy, lastDialled, hint } = useCallKeyState();
  const faded = useDisabledKeyColors();
  // Being off fades the key, except when a call is being prepared, so busy wins over off for the
  // colours.
  const { container, content } =
    off && !busy ? faded : { container: colors.callAccept, content: colors.onCallAccept };
  return (
    <ActionKey
      aria-label={busy ? 'Connecting call' : 'Call now'}
      aria-busy={busy}
      accessibilityHint={hint}
      disabled={off}
      onceSeen="Call"
      onPress={() => onCall(lastDialled)}
      shape={{ radius: 36, pressedRadius: 20 }}
      style={{ width: size, height: 72, backgroundColor: container }}
    >
      <Glyph name="call" filled size={32} color={content} />
    </ActionKey>
  );
}
