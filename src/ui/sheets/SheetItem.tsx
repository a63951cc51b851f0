import type { ReactNode } from 'react';
import { View } from 'react-native';
import { Glyph } from '../glyphs';
import { OptionalText, SegmentedRow } from '../rows';
import { useTokens } from '../theme';
import { useSheetItem, type SheetItemChoice } from './SheetChoiceScope';

export type SheetItemProps = SheetItemChoice & {
  /** Also tells the item apart from the others of its sheet. */
  label: string;
  detail?: string;
  disabled?: boolean;
  /** The colour of the label. */
  tone?: string;
  trailing?: ReactNode;
};

/** An action or a choice of a sheet. */
export function SheetItem({ detail, disabled, tone, trailing, ...item }: SheetItemProps) {
  const { label, role } = item;
  const { colors, type } = useTokens();
  const { checked, press } = useSheetItem(item);
  return (
    <SegmentedRow
      role={role}
      aria-label={[label, detail].filter(Boolean).join('. ')}
      aria-disabled={disabled}
      // An action is nothing that could be checked.
      aria-checked={role === 'radio' ? checked : undefined}
      selected={checked}
      disabled={disabled}
      onPress={press}
    >
      <View style={{ flex: 1, minWidth: 0 }}>
        <OptionalText
          text={label}
          style={[type.bodyLarge, { color: checked ? colors.onTonal : (tone ?? colors.label) }]}
        />
        <OptionalText
          text={detail}
          style={[type.bodyMedium, { color: checked ? colors.onTonal : colors.labelSecondary }]}
        />
      </View>
      {checked ? <Glyph name="check" size={24} color={colors.onTonal} /> : trailing}
    </SegmentedRow>
  );
}
