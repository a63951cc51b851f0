/*
 * Lays out one row: something leading, a column of texts, a value, and a switch, trailing element
 * or check at the end. Colours and wording come from the rules in `rowRules`, while the surface,
 * the corners and the press are left to `SegmentedRow`. A `toggle` takes the row over: it decides
 * the accessibility props, the press and what stands at the end, so `onPress`, `role` and
 * `trailing` then have no effect.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { MaterialSwitch } from '../controls';
import { Glyph } from '../glyphs';
import { DynamicText } from '../text';
import { useTokens } from '../theme';
import { flip } from './flip';
import { IconCircle } from './IconCircle';
import { OptionalText } from './OptionalText';
import type { RowGlyph } from './rowGlyph';
import {
  rowAccessibility,
  rowKind,
  rowLabel,
  rowTitleRole,
  showsCheck,
  switchLabel,
  titleVoice,
  toggleDisabled,
  type RowModel,
  type RowToggle,
} from './rowRules';
import { SegmentedRow } from './SegmentedRow';

export type GroupedRowProps = RowModel & {
  /** Drawn in a circle at the start, unless something else leads. */
  glyph?: RowGlyph;
  /**
   * Wins over `glyph`; null or undefined lets the glyph show.
   */
  leading?: ReactNode;
  /** Stands under the texts, where large type leaves it no room at the end. */
  beneath?: ReactNode;
  /** Makes the whole row a switch. */
  toggle?: RowToggle;
  /** For a row of a menu. */
  role?: 'menuitem';
  /** Its press costs something: see `Pressable`. */
  onceSeen?: boolean;
  first?: boolean;
  last?: boolean;
  testID?: string;
};

/** The row of settings and lists. */
export const GroupedRow = memo(function GroupedRow(row: GroupedRowProps) {
  // `memo` compares props shallowly, so a toggle object or an element made anew by the parent
  // renders the row again.
  const { title, detail, value, variant, inactive, selected, disabled, onPress } = row;
  const { glyph, leading, toggle, trailing, first, last, testID } = row;
  const { colors, type } = useTokens();
  // An 'add' row keeps its title in 'label', not the 'tintText' of `rowTitleRole`. The assistant's
  // voice overrides either.
  const { role, fontStyle } = titleVoice(
    row,
    variant === 'add' ? 'label' : rowTitleRole[rowKind(row)],
  );
  // A selected row lies on a tonal surface, so its title, secondary texts and check all change to
  // the ink for it.
  const titleColor = selected ? colors.onTonal : colors[role];
  const secondaryColor = selected ? colors.onTonal : colors.labelSecondary;
  const secondary = [type.bodyMedium, { color: secondaryColor }];
  return (
    <SegmentedRow
      {...(toggle ? switchAccessibility(row, toggle) : pressAccessibility(row))}
      first={first}
      last={last}
      selected={selected}
      disabled={disabled}
      onceSeen={row.onceSeen ? title : undefined}
      testID={testID}
      onPress={toggle ? switchPress(toggle) : onPress}
      contentStyle={toggle && styles.toggleContent}
    >
      {(leading ?? glyph) && (
        <View style={styles.leading}>
          {leading ?? (glyph && <IconCircle glyph={glyph} variant={variant} inactive={inactive} />)}
        </View>
      )}
      <View style={styles.texts}>
        <DynamicText style={[type.bodyLarge, { color: titleColor, fontStyle }]}>
          {title}
        </DynamicText>
        <OptionalText text={detail} style={secondary} />
        {row.beneath && <View style={styles.beneath}>{row.beneath}</View>}
      </View>
      <OptionalText text={value} style={[secondary, styles.value]} />
      {toggle ? (
        <MaterialSwitch value={toggle.value} disabled={toggleDisabled(row, toggle)} />
      ) : (
        (trailing ?? (showsCheck(row) && <Glyph name="check" size={24} color={secondaryColor} />))
      )}
    </SegmentedRow>
  );
});

const pressAccessibility = (row: GroupedRowProps) =>
  row.role
    ? { role: row.role, 'aria-label': rowLabel(row), 'aria-disabled': row.disabled }
    : rowAccessibility(row.onPress, rowLabel(row), row.disabled, row.selected);

/**
 * `accessible` is set here because a disabled toggle leaves the row a plain view, which would not
 * be one element by itself. The label leaves out detail and value, unlike that of a pressed row.
 */
const switchAccessibility = (row: GroupedRowProps, toggle: RowToggle) =>
  ({
    accessible: true,
    role: 'switch',
    'aria-label': switchLabel(row),
    'aria-checked': toggle.value,
    'aria-disabled': toggleDisabled(row, toggle),
  }) as const;

/**
 * Looks at the toggle's own flag only; the row's `disabled` goes to `SegmentedRow` separately.
 */
const switchPress = (toggle: RowToggle) =>
  toggle.disabled ? undefined : () => flip(toggle, !toggle.value);

/**
 * The height limit keeps a leading circle near the top of a tall row: beside 100 of text, a circle
 * of 40 is centred in the first 48, 4 from the top.
 */
const styles = StyleSheet.create({
  leading: { alignSelf: 'stretch', maxHeight: 48, justifyContent: 'center' },
  texts: { flex: 1, minWidth: 0, justifyContent: 'center' },
  beneath: { alignItems: 'flex-start', marginTop: 8 },
  // Leaves room for the title, whatever it says and however large.
  value: { maxWidth: '55%', textAlign: 'right' },
  toggleContent: { paddingVertical: 8 },
});
