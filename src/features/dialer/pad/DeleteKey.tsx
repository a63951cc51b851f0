/*
 * Draws the pad's backspace key, which deletes one digit on a press and keeps deleting while it is
 * held. Press, long press and release all go to one `useRepeatingDelete`, which asks the compose
 * draft before each deletion.
 */
import { Pressable } from '@/platform/pressable';
import { Glyph, useTokens } from '@/ui';
import { useComposeDrafts } from '@/workspace';
import { useHasDigits } from '../dial/dialState';
import { useRepeatingDelete } from './useRepeatingDelete';

const HOLD_MS = 350;

type DeleteKeyProps = { width: number; height: number; onDelete(): void };

export function DeleteKey({ width, height, onDelete }: DeleteKeyProps) {
  const { colors, ripple, stateLayer } = useTokens();
  const { store } = useComposeDrafts();
  const disabled = !useHasDigits();
  // The destination is read from the store at each deletion, not from this render: a hold's timers
  // keep the callback they started with, and a value captured there would go stale.
  const deleting = useRepeatingDelete(() => store.get().destination !== '', onDelete);
  return (
    <Pressable
      role="button"
      aria-label="Delete last digit"
      accessibilityHint="Touch and hold to keep deleting."
      aria-disabled={disabled}
      disabled={disabled}
      repeatedly
      onPress={deleting.once}
      delayLongPress={HOLD_MS}
      onLongPress={deleting.start}
      onPressOut={deleting.stop}
      android_disableSound
      android_ripple={{ color: ripple, borderless: true, radius: 28 }}
      style={{
        width,
        height,
        alignItems: 'center',
        justifyContent: 'center',
        opacity: disabled ? stateLayer.disabledContent : 1,
      }}
    >
      <Glyph name="backspace" size={26} color={colors.labelSecondary} />
    </Pressable>
  );
}
