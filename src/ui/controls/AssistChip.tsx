import type { ReactNode } from 'react';
import { T } from '../text';
import { useTokens } from '../theme';
import type { ButtonColors } from './actionTones';
import { MaterialButton, type MaterialButtonProps, useContentColor } from './MaterialButton';

export type AssistChipProps = Pick<
  MaterialButtonProps,
  'onPress' | 'disabled' | 'accessibilityLabel' | 'accessibilityHint' | 'style'
> & {
  label: string;
  /** Marks of 18 before and after the label; a `ContentGlyph` takes the chip's colour. */
  leading?: ReactNode;
  trailing?: ReactNode;
  /** Without them it is outlined. */
  colors?: ButtonColors;
};

/** Material's assist chip: a small action, often one that opens a menu. */
export function AssistChip({ label, leading, trailing, colors, style, ...chip }: AssistChipProps) {
  const { material } = useTokens();
  return (
    <MaterialButton
      {...chip}
      colors={colors ?? { content: material.onSurface, outline: material.outlineVariant }}
      minHeight={32}
      style={[
        {
          maxWidth: '100%',
          flexShrink: 1,
          gap: 8,
          borderRadius: 8,
          paddingVertical: 5,
          paddingStart: leading ? 8 : 16,
          paddingEnd: trailing ? 8 : 16,
        },
        style,
      ]}
    >
      {leading}
      <ChipLabel>{label}</ChipLabel>
      {trailing}
    </MaterialButton>
  );
}

function ChipLabel({ children }: { children: string }) {
  return (
    <T variant="labelLarge" numberOfLines={1} style={{ flexShrink: 1, color: useContentColor() }}>
      {children}
    </T>
  );
}
