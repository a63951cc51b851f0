/*
 * Offers one choice of line in two forms: a chip, or a capsule that opens a menu. Both are
 * controlled by the caller: `value` says which line is chosen, and a choice leaves only through
 * `onChange`. In the menu form the trigger shows the current line and opens the menu that
 * surrounds it.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import {
  hasDistinctLineLabel,
  lineDisplayName,
  lineIdentity,
  lineMark,
  type KnownLine,
} from '@/presentation';
import { Glyph, MenuView, T, useTokens, type MenuViewHandle } from '@/ui';
import { LineChip, type LinePickerProps } from './LineChip';
import { LineMarkGlyph } from './LineMarkGlyph';

/**
 * Only the menu form reads it, and only 'text' changes the wording.
 */
type Purpose = { purpose?: 'call' | 'text' };

/** Chooses the line that a call or a text goes out from: by a menu button, or `compact` by a chip. */
export function CallingLinePicker({
  compact,
  purpose,
  ...picker
}: LinePickerProps & Purpose & { compact?: boolean }) {
  return compact ? <LineChip {...picker} /> : <CallingNumberMenu {...picker} purpose={purpose} />;
}

/**
 * Unlike the chip, it reports a choice of the current line too, and it disables no line for being
 * unable to text.
 */
function CallingNumberMenu({ value, lines, onChange, purpose }: LinePickerProps & Purpose) {
  // Lets the trigger, which takes the press itself, open the menu around it.
  const menu = useRef<MenuViewHandle>(null);
  return (
    <MenuView
      ref={menu}
      style={styles.menu}
      actions={lines.map((line) => ({
        id: line.id,
        title: lineIdentity(line),
        state: line.id === value ? 'on' : 'off',
      }))}
      onPressAction={({ nativeEvent }) => onChange(nativeEvent.event)}
    >
      <CallingNumberTrigger
        line={lines.find(({ id }) => id === value)}
        purpose={purpose}
        onPress={() => menu.current?.show()}
      />
    </MenuView>
  );
}

/**
 * `line` is undefined when `value` matches none of the lines. The capsule then has no mark and
 * asks for a choice.
 */
function CallingNumberTrigger({
  line,
  purpose,
  onPress,
}: Purpose & { line?: KnownLine; onPress(): void }) {
  const { colors, touchTarget } = useTokens();
  // The space at the end joins it to the name: a line shown as "Work" reads "Send from Work" for a
  // text and "Work" for a call.
  const lead = purpose === 'text' ? 'Send from ' : '';
  return (
    <Pressable
      role="button"
      aria-label="Choose calling number"
      accessibilityValue={{ text: lineIdentity(line) }}
      onPress={onPress}
      style={{ minHeight: touchTarget, justifyContent: 'center' }}
    >
      <View style={[styles.capsule, { backgroundColor: colors.tonal }]}>
        {line && hasDistinctLineLabel(line) && <LineMarkGlyph mark={lineMark(line)} size={18} />}
        <T variant="labelLarge" color="onTonal" numberOfLines={1} style={{ flexShrink: 1 }}>
          {line ? lead + lineDisplayName(line) : 'Choose a calling line'}
        </T>
        <Glyph name="arrow_drop_down" size={18} color={colors.onTonal} />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  menu: { alignSelf: 'flex-start', maxWidth: '100%' },
  capsule: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingStart: 12,
    paddingEnd: 8,
    borderRadius: 8,
  },
});
