/*
 * Draws the key that hands the number over to the assistant. It reads from the dial state whether
 * such a call may be started, and takes its colours from that; the press itself is the caller's.
 */
import { Glyph, T, useTokens } from '@/ui';
import { useDialAvailability, useIsEmergency } from '../dial/dialState';
import { ActionKey, useDisabledKeyColors } from './ActionKey';

export function AssistantKey({ width, onPress }: { width: number; onPress(): void }) {
  const { material } = useTokens();
  const { unavailable } = useDialAvailability();
  // An emergency number rules the assistant out, as does a non-empty reason for calls being
  // unavailable. An empty string means there is no such reason, hence the comparison with '' here.
  const disabled = useIsEmergency() || unavailable !== '';
  const faded = useDisabledKeyColors();
  const { container, content } = disabled
    ? faded
    : { container: material.tertiaryContainer, content: material.onTertiaryContainer };
  return (
    <ActionKey
      aria-label="Ask your assistant to call this number"
      disabled={disabled}
      onPress={onPress}
      shape={{ radius: 16, pressedRadius: 10 }}
      style={{ width, minHeight: 64, gap: 2, padding: 4, backgroundColor: container }}
    >
      <Glyph name="graphic_eq" size={24} color={content} />
      <T
        variant="labelSmall"
        numberOfLines={1}
        adjustsFontSizeToFit
        maxFontSizeMultiplier={1.2}
        style={{ color: content, maxWidth: '100%' }}
      >
        Assistant
      </T>
    </ActionKey>
  );
}
