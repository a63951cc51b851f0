/*
 * Draws a text field with a search glyph before it and a clear button behind it. The text belongs
 * to the parent: what is typed goes out through onChange and shows once it returns as the text
 * prop. The clear button only calls onClear, so the parent must empty the text, which also takes
 * the button away. Focus is the one thing kept here, and it does no more than colour the border.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { DynamicTextInput, Glyph, useTokens } from '@/ui';

type SearchFieldProps = { text: string; onChange: (text: string) => void; onClear: () => void };

export function SearchField({ text, onChange, onClear }: SearchFieldProps) {
  const { colors, material, ripple, type } = useTokens();
  const [focused, setFocused] = useState(false);
  // The border is transparent rather than absent without focus. Its width of 2 is taken up in both
  // states, so the content doesn't shift when focus comes or goes.
  const borderColor = focused ? material.primary : 'transparent';
  return (
    <View style={[styles.field, { backgroundColor: colors.fill, borderColor }]}>
      <Glyph name="search" color={colors.labelSecondary} />
      <DynamicTextInput
        aria-label="Search numbers"
        placeholder="Digits, a word, or a place"
        placeholderTextColor={colors.labelSecondary}
        selectionColor={colors.tint}
        value={text}
        onChangeText={onChange}
        maxLength={60}
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="search"
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={[type.bodyLarge, styles.input, { color: colors.label }]}
      />
      {text !== '' && (
        <Pressable
          role="button"
          aria-label="Clear search"
          onPress={onClear}
          android_ripple={{ color: ripple, borderless: true }}
          style={styles.clear}
        >
          <Glyph name="cancel" filled color={colors.labelSecondary} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    paddingStart: 14,
    paddingEnd: 4,
    borderRadius: 28,
    borderWidth: 2,
  },
  input: { flex: 1, minWidth: 0, alignSelf: 'stretch', paddingHorizontal: 12, paddingVertical: 8 },
  clear: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
