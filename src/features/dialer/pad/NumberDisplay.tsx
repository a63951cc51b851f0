/*
 * Shows the typed number on one line, with a menu to copy or paste on a long press. The box takes
 * its height from the type token and the font scale, never from the text, and long numbers shrink
 * to fit inside it.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { clamp } from '@/domain';
import { MenuView, T, useFontScale, useTokens, type MenuViewHandle } from '@/ui';
import { useDialNumber } from '../dial/dialState';

const FONT_LIMIT = 1.2;

const copy = { id: 'copy', title: 'Copy' };
const paste = { id: 'paste', title: 'Paste' };

type NumberDisplayProps = { width: number; onCopy(): void; onPaste(): void };

/** The typed number. Its box keeps one size, so that the keys stay where they are. */
export function NumberDisplay({ width, onCopy, onPaste }: NumberDisplayProps) {
  const { lineHeight = 0 } = useTokens().type.displayMedium;
  // With a line height of 50, a font scale of 1.5 is held to 1.2 and gives 60. A scale below 1
  // counts as 1. The text has the same upper limit, so it can't outgrow the box.
  const height = Math.ceil(lineHeight * clamp(useFontScale(), 1, FONT_LIMIT));
  const { formatted } = useDialNumber();
  // Lets the accessibility long press open the same menu as touch does.
  const menu = useRef<MenuViewHandle>(null);
  return (
    <MenuView
      ref={menu}
      shouldOpenOnLongPress
      actions={formatted ? [copy, paste] : [paste]}
      onPressAction={({ nativeEvent }) => (nativeEvent.event === copy.id ? onCopy() : onPaste())}
    >
      <View
        accessible
        role="group"
        aria-label="Destination phone number"
        accessibilityValue={{ text: formatted || 'Empty' }}
        accessibilityHint="Touch and hold to copy or paste a number."
        accessibilityActions={[{ name: 'longpress' }]}
        onAccessibilityAction={() => menu.current?.show()}
        style={{ width, height, justifyContent: 'center' }}
      >
        <T
          variant="displayMedium"
          tabular
          align="center"
          numberOfLines={1}
          adjustsFontSizeToFit
          minimumFontScale={0.45}
          maxFontSizeMultiplier={FONT_LIMIT}
          style={{ letterSpacing: 1, userSelect: 'none' }}
        >
          {formatted}
        </T>
      </View>
    </MenuView>
  );
}
