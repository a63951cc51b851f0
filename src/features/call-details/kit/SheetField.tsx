/*
 * Draws a text input with an optional label and keeps it clear of the keyboard. Focus is held
 * here, the keyboard's height comes from a hook, and once both are there the surrounding sheet is
 * asked to reveal the field. The look comes from `useSheetInputStyle`, which other inputs can
 * share.
 */
import { useEffect, useRef, useState, type ComponentProps } from 'react';
import { View, type TextStyle } from 'react-native';
import { useKeyboardHeight } from '@/platform/keyboard';
import { DynamicTextInput, useTokens } from '@/ui';
import { useSheetFollow } from './sheetFollow';
import { Note } from './sheetTexts';
import { sheetType } from './sheetType';

/**
 * `onFocus` and `onBlur` are left out because the field sets its own, after the caller's props.
 */
type SheetFieldProps = Omit<ComponentProps<typeof DynamicTextInput>, 'onFocus' | 'onBlur'> & {
  /** Shown above the field. */
  label?: string;
  'aria-label': string;
  /** Takes line breaks, and is at least so many lines high. */
  lines?: number;
};

export function SheetField({ label, lines, style, ...input }: SheetFieldProps) {
  const { colors, space, type } = useTokens();
  const follow = useSheetFollow();
  const keyboard = useKeyboardHeight();
  const element = useRef<View>(null);
  const [focused, setFocused] = useState(false);
  // Waits for both, as focus can come before the keyboard has a height. A change of height while
  // focused reveals the field again.
  useEffect(() => {
    if (focused && keyboard > 0) follow?.revealField(element.current, keyboard);
  }, [focused, keyboard, follow]);

  // Three lines of 24 with a `space.md` of 12 give a minimum of 3 * 24 + 2 * 12 = 96.
  const { lineHeight = 0 } = type[sheetType.body];
  return (
    <View ref={element} collapsable={false} style={{ gap: space.xs }}>
      {label !== undefined && <Note>{label}</Note>}
      <DynamicTextInput
        placeholderTextColor={colors.labelTertiary}
        multiline={lines !== undefined}
        {...input}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={[
          useSheetInputStyle(),
          lines !== undefined && {
            minHeight: lines * lineHeight + 2 * space.md,
            textAlignVertical: 'top',
          },
          style,
        ]}
      />
    </View>
  );
}

export function useSheetInputStyle(): TextStyle {
  const { colors, radius, space, touchTarget, type } = useTokens();
  return {
    ...type[sheetType.body],
    color: colors.label,
    minHeight: touchTarget,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
    borderRadius: radius.tile + 4,
    backgroundColor: colors.fillSecondary,
  };
}
