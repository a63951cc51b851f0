/*
 * Draws the wide button that ends a call, in a full and a compact size, with its colours taken
 * from the theme.
 */
import { memo } from 'react';
import { GlyphButton, useTokens } from '@/ui';
import { endColors } from './callButtonColors';

type EndButtonProps = {
  label: string;
  /** Touches pass by it. A key or a screen reader still presses it. */
  heldBack: boolean;
  compact: boolean;
  onPress(): void;
};

/**
 * The full size is 200 by 96 and the compact one 168 by 72. EndedDock begins its change from the
 * full size.
 */
export const endHeight = (compact: boolean) => (compact ? 72 : 96);

export const EndButton = memo(function EndButton(props: EndButtonProps) {
  const { label, heldBack, compact, onPress } = props;
  return (
    <GlyphButton
      label={label}
      glyph="call_end"
      filled
      colors={endColors(useTokens())}
      size={endHeight(compact)}
      glyphSize={compact ? 28 : 32}
      onPress={onPress}
      style={{
        alignSelf: 'center',
        width: compact ? 168 : 200,
        pointerEvents: heldBack ? 'none' : 'auto',
      }}
    />
  );
});
