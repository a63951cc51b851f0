/*
 * Draws a multiline input whose height follows its text between one line and five. The caller's
 * props come before the fixed ones and cannot undo `multiline`, but its style comes last and can
 * override the sizes.
 */
import type { ComponentProps } from 'react';
import { DynamicTextInput, useFontScale, useTokens, type TypeStyleName } from '@/ui';

const MOST_LINES = 5;

type GrowingInputProps = ComponentProps<typeof DynamicTextInput> & { variant: TypeStyleName };

/** A bare field that grows with its text to five lines, and then scrolls. */
export function GrowingInput({ variant, style, ...input }: GrowingInputProps) {
  const { colors, type } = useTokens();
  // A line height of 28 at font scale 1.5 gives 42, so the field grows from 42 to 210.
  const line = (type[variant].lineHeight ?? 28) * useFontScale();
  return (
    <DynamicTextInput
      {...input}
      multiline
      placeholderTextColor={colors.labelTertiary}
      textAlignVertical="top"
      style={[
        type[variant],
        { color: colors.label, padding: 0, minHeight: line, maxHeight: MOST_LINES * line },
        style,
      ]}
    />
  );
}
