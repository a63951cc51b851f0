/*
 * Gives the contacts list and the search field their shared pieces: colour conversion, a chip, and
 * a text field with filter chips. They keep no state of their own. SearchField shows the search it
 * is given and hands a whole new one to onChange, so its owner must pass that back for typing to
 * show.
 */
import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, TextInput, View } from 'react-native';
import type { Colors, Filter, Search } from './protocol';

/** The colour text for one of Android's numbers. */
export function paint(argb: number): string {
  // Android packs alpha first, and the number may be negative: -13408615 becomes ff336699. The
  // padding keeps a zero alpha, so that 0x00ffffff doesn't shrink to six digits.
  const digits = (argb >>> 0).toString(16).padStart(8, '0');
  // CSS wants alpha last, so ff336699 turns into #336699ff.
  return `#${digits.slice(2)}${digits.slice(0, 2)}`;
}

type ChipProps = {
  title: string;
  label?: string;
  colors: Colors;
  /** Makes it one of several. */
  checked?: boolean;
  disabled?: boolean;
  onPress: () => void;
};

/**
 * Leaving out checked gives a plain button, while false gives a radio that isn't chosen, so the
 * two can't be swapped. A label replaces the title for screen readers, which tells apart the chips
 * of many rows that share one title.
 */
export function Chip({ title, label, colors, checked, disabled, onPress }: ChipProps) {
  return (
    <Pressable
      role={checked === undefined ? 'button' : 'radio'}
      aria-label={label ?? title}
      aria-checked={checked}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.chip,
        { backgroundColor: paint(checked ? colors.tonal : colors.fillSecondary) },
      ]}
    >
      <Text style={{ color: paint(checked ? colors.onTonal : colors.label) }}>{title}</Text>
    </Pressable>
  );
}

type FieldProps = {
  search: Search;
  filters: readonly Filter[];
  colors: Colors;
  /**
   * editing is true for typed text and false for a chosen filter.
   */
  onChange: (search: Search, editing: boolean) => void;
  /** More chips, before the filters. */
  children?: ReactNode;
};

export function SearchField({ search, filters, colors, onChange, children }: FieldProps) {
  const [color, backgroundColor] = [colors.label, colors.fillSecondary].map(paint);
  return (
    <>
      <TextInput
        aria-label="Search native contacts"
        placeholder="Search native contacts"
        placeholderTextColor={color}
        value={search.query}
        onChangeText={(query) => onChange({ ...search, query }, true)}
        style={[styles.field, { color, backgroundColor }]}
      />
      <ScrollView horizontal style={styles.line} contentContainerStyle={styles.lineContent}>
        {children}
        <View role="radiogroup" style={chipRow}>
          {filters.map(({ id, label }) => (
            <Chip
              key={id}
              title={label}
              colors={colors}
              checked={id === search.filter}
              onPress={() => onChange({ ...search, filter: id }, false)}
            />
          ))}
        </View>
      </ScrollView>
    </>
  );
}

export const chipRow = { flexDirection: 'row', flexWrap: 'wrap', gap: 6 } as const;

const styles = StyleSheet.create({
  chip: { paddingHorizontal: 10, paddingVertical: 8, borderRadius: 8 },
  // The app lays its "Home" button over the field's start.
  field: { height: 56, marginTop: 4, marginHorizontal: 16, paddingStart: 56, borderRadius: 8 },
  line: { flexGrow: 0, flexShrink: 0, height: 48 },
  lineContent: { alignItems: 'center', gap: 6, paddingHorizontal: 16 },
});
