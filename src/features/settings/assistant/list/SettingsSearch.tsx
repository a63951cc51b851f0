import { useFocusEffect } from 'expo-router';
import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { onSystemBack } from '@/platform/systemBack';
import { DynamicTextInput, Glyph, GlyphButton, useTokens } from '@/ui';

export type SettingsSearch = ReturnType<typeof useSettingsSearch>;

const label = 'Search settings';

export function useSettingsSearch() {
  const [typed, setQuery] = useState<string>();
  const isOpen = typed !== undefined;
  const close = useCallback(() => setQuery(undefined), []);
  useFocusEffect(
    useCallback(() => {
      if (!isOpen) return;
      return onSystemBack(() => {
        close();
        return true;
      });
    }, [isOpen, close]),
  );
  const options = useMemo(
    () => ({
      headerRight: isOpen
        ? undefined
        : () => <GlyphButton label={label} glyph="search" onPress={() => setQuery('')} />,
    }),
    [isOpen],
  );
  return { isOpen, query: typed ?? '', setQuery, close, options };
}

export function SettingsSearchField({ search }: { search: SettingsSearch }) {
  const { colors, type } = useTokens();
  return (
    <View style={[styles.field, { backgroundColor: colors.cell }]}>
      <Glyph name="search" color={colors.labelSecondary} />
      <DynamicTextInput
        autoFocus
        aria-label={label}
        placeholder={label}
        placeholderTextColor={colors.labelSecondary}
        selectionColor={colors.tint}
        underlineColorAndroid="transparent"
        returnKeyType="search"
        autoCorrect={false}
        value={search.query}
        onChangeText={search.setQuery}
        style={[type.bodyLarge, styles.input, { color: colors.label }]}
      />
      <GlyphButton label="Close search" glyph="close" onPress={search.close} />
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 16,
    paddingEnd: 4,
    borderRadius: 28,
  },
  input: { flex: 1, minWidth: 0, minHeight: 56, paddingHorizontal: 12 },
});
