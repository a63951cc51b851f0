/*
 * Lays out a call's sheet as a heading, a group of rows and an optional footer, and draws the rows
 * themselves. The frame tells each row through a context whether it is the first or the last, and
 * the row hands that on to `SegmentedRow`, so callers don't pass places. The frame's `role` and
 * the row's `radio` are set separately: a 'radiogroup' needs rows with `radio`, and a 'menu' rows
 * without it.
 */
import { Children, createContext, isValidElement, useContext, type ReactNode } from 'react';
import { View } from 'react-native';
import { selectedState } from '@/platform/selectedState';
import { joinPresent } from '@/presentation';
import { Glyph, MaterialSheet, SegmentedRow, T, useTokens, type GlyphName } from '@/ui';
import { restOfRow } from '../boxes';

/**
 * A row outside a frame gets this default and counts as standing alone, both first and last.
 */
const RowPlace = createContext({ first: true, last: true });

type CallSheetFrameProps = {
  shown: boolean;
  title: string;
  subtitle?: string;
  footer?: string;
  role?: 'menu' | 'radiogroup';
  onClose(): void;
  children: ReactNode;
};

export function CallSheetFrame(props: CallSheetFrameProps) {
  const { shown, title, subtitle, footer, role = 'menu', onClose, children } = props;
  const { space } = useTokens();
  // `toArray` drops null and booleans and gives each element a key, and the filter drops loose
  // text. With `[false, a, b]` the row `a` is thus the first. A fragment counts as one row, and so
  // does a component that draws nothing, which would put the first or last mark in the wrong
  // place.
  const rows = Children.toArray(children).filter(isValidElement);
  const beside = { paddingHorizontal: space.sm };
  return (
    <MaterialSheet shown={shown} onClose={onClose} role="group" label={title}>
      <View style={[beside, { gap: space.xs, paddingBottom: space.lg }]}>
        <T variant="titleLarge" role="heading">
          {title}
        </T>
        {subtitle !== undefined && (
          <T variant="bodyMedium" color="labelSecondary">
            {subtitle}
          </T>
        )}
      </View>
      <View role={role} aria-label={title} style={{ gap: 2 }}>
        {rows.map((one, place) => (
          <RowPlace key={one.key} value={{ first: place === 0, last: place === rows.length - 1 }}>
            {one}
          </RowPlace>
        ))}
      </View>
      {footer !== undefined && (
        <T variant="bodySmall" color="labelSecondary" style={[beside, { paddingTop: space.md }]}>
          {footer}
        </T>
      )}
    </MaterialSheet>
  );
}

type CallSheetRowProps = {
  glyph: GlyphName;
  title: string;
  detail?: string;
  /** These two colour the row while it is chosen. */
  container?: string;
  ink?: string;
  chosen?: boolean;
  /**
   * Decides how `chosen` is told: as a checked state with a radio glyph at the end, or as the
   * platform's selected state.
   */
  radio?: boolean;
  disabled?: boolean;
  onPress?(): void;
};

export function CallSheetRow(props: CallSheetRowProps) {
  const { glyph, title, detail, chosen = false, radio = false, disabled = false } = props;
  const { colors } = useTokens();
  // The ink counts only while the row is chosen, so a caller can pass it at all times.
  const ink = chosen ? props.ink : undefined;
  // With an ink, title, detail and glyph share that one colour; without it, the detail and glyph
  // stay quieter than the title.
  const [titleInk, quietInk] = [ink ?? colors.label, ink ?? colors.labelSecondary];
  // The row is meant to be one element for a screen reader, so its label has to carry the detail
  // as well as the title.
  return (
    <SegmentedRow
      {...useContext(RowPlace)}
      accessible
      role={radio ? 'radio' : 'menuitem'}
      aria-label={joinPresent([title, detail], '. ')}
      aria-disabled={disabled}
      {...(radio ? { 'aria-checked': chosen } : selectedState(chosen))}
      disabled={disabled}
      onPress={props.onPress}
      color={chosen ? props.container : undefined}
      contentStyle={detail ? { alignItems: 'flex-start' } : undefined}
    >
      <Glyph name={glyph} filled={chosen} color={quietInk} />
      <View style={restOfRow}>
        <T variant="bodyLarge" style={{ color: titleInk }}>
          {title}
        </T>
        {detail ? (
          <T variant="bodyMedium" style={{ color: quietInk }}>
            {detail}
          </T>
        ) : null}
      </View>
      {radio && (
        <Glyph
          name={chosen ? 'radio_button_checked' : 'radio_button_unchecked'}
          filled={chosen}
          color={chosen ? titleInk : colors.labelSecondary}
        />
      )}
    </SegmentedRow>
  );
}
