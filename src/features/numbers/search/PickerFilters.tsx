/*
 * Draws the chip for the country and, beside it, a group of which one filter is selected. The
 * choices themselves belong to the caller: a press reports a value or runs the option's own
 * handler. What this code keeps is whether the country menu is open.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { fadingEnd } from '@/platform/fadingEdges';
import { haptics } from '@/platform/haptics';
import {
  AssistChip,
  ContentGlyph,
  DropdownMenu,
  FilterChip,
  MenuOptionItems,
  useTokens,
  type MenuOption,
} from '@/ui';

type CountryOption = MenuOption & { onPress: () => void };
type CountryChoice = { name: string; options: readonly CountryOption[] };

/**
 * All three are optional, so the row can stand with the country alone. A press on the filter that
 * is already selected isn't reported.
 */
export type FilterChoice = {
  filters?: readonly { value: string; label: string }[];
  filter?: string;
  onFilter?: (value: string) => void;
};

/** The country and what narrows the search, in a row that scrolls out to the page's edges. */
export function PickerFilters({
  country,
  filters,
  filter,
  onFilter,
}: FilterChoice & { country: CountryChoice }) {
  // The negative margin and the content's padding are the same `space.lg` and cancel out. At rest
  // the first chip lines up with the column, yet chips that are scrolled run on to the page's
  // edge.
  const { space } = useTokens();
  return (
    <View style={{ marginHorizontal: -space.lg }}>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        {...fadingEnd(24)}
        contentContainerStyle={[styles.row, { paddingHorizontal: space.lg }]}
      >
        <CountryChip {...country} />
        {filters && (
          <View role="radiogroup" style={styles.row}>
            {filters.map(({ value, label }) => (
              <FilterChip
                key={value}
                label={label}
                selected={value === filter}
                onPress={() => value !== filter && onFilter?.(value)}
              />
            ))}
          </View>
        )}
      </ScrollView>
    </View>
  );
}

function CountryChip({ name, options }: CountryChoice) {
  const [open, setOpen] = useState(false);
  // Closes the menu first, so that picking the present country also dismisses it. That pick ends
  // there, without haptics or a new choice.
  function choose(option: CountryOption) {
    setOpen(false);
    if (option.selected) return;
    haptics.select();
    option.onPress();
  }
  return (
    <DropdownMenu
      open={open}
      onDismiss={() => setOpen(false)}
      anchor={
        <AssistChip
          label={name}
          accessibilityLabel={`${name}. Number country, change`}
          leading={<ContentGlyph name="public" size={18} />}
          trailing={<ContentGlyph name="arrow_drop_down" size={18} />}
          onPress={() => setOpen(true)}
        />
      }
    >
      <MenuOptionItems options={options} choose={choose} />
    </DropdownMenu>
  );
}

/**
 * Used for the scroller's content and for the group inside it, so that the gap is 8 throughout.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 8 },
});
