/*
 * Draws a setting with a few options as a tile, whose chip shows the current option and anchors a
 * menu. A press on the tile opens the menu, and a press on an option goes through choose, which
 * closes it and passes the id to the tile's setting. Chip, check mark and spoken label follow the
 * setting's value, not the item's selected id, so they agree with each other.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { haptics } from '@/platform/haptics';
import { Pressable } from '@/platform/pressable';
import { joinPresent } from '@/presentation';
import { type DesignTokens, DropdownMenu, Glyph, MenuCheck, T, useTokens, withAlpha } from '@/ui';
import type { ChoiceItem, ChoiceOption, Place } from './settingsItems';
import { Tile } from './Tile';
import { useTileSetting } from './tiles';

/** One of a few options, shown in a chip and chosen from a menu. */
export function ChoiceTile({ item, place }: { item: ChoiceItem; place: Place }) {
  const { title, options, value, disabled = false } = item;
  // onSelect is called on its item and not handed over bare, because it is declared as a method
  // and may rely on `this`.
  const setting = useTileSetting(item, item.selected, (id) => item.onSelect(id));
  const [opened, setOpened] = useState(false);
  // Derived at each render, so that an item disabled while its menu is open closes it without an
  // effect.
  const open = opened && !disabled;
  // Undefined when no option has this id: the chip then has no label and no row is marked.
  const shown = options.find(({ id }) => id === setting.value);
  function choose({ id }: ChoiceOption) {
    setOpened(false);
    // The option already shown isn't set again. It goes to retry instead, and without a haptic,
    // since nothing new was selected.
    if (id === setting.value) return setting.retry();
    haptics.select();
    setting.set(id);
  }
  return (
    <Tile
      {...place}
      item={item}
      role="button"
      aria-label={joinPresent([title, shown?.label, value], ', ')}
      accessibilityHint={item.detail}
      aria-expanded={open}
      // Only the chip shows that it can't be changed.
      disabled={false}
      aria-disabled={disabled}
      onPress={disabled ? undefined : () => setOpened(true)}
      accessible
      aside={value}
      supporting={
        <DropdownMenu
          open={open}
          onDismiss={() => setOpened(false)}
          style={styles.anchor}
          anchor={<ChoiceChip item={item} option={shown} open={open} />}
        >
          {options.map((option) => (
            <OptionRow key={option.id} option={option} shown={option === shown} choose={choose} />
          ))}
        </DropdownMenu>
      }
    />
  );
}

type ChipProps = { item: ChoiceItem; option?: ChoiceOption; open: boolean };

/**
 * It only draws. Without a press handler of its own, it leaves the press to the tile around it.
 */
function ChoiceChip({ item, option, open }: ChipProps) {
  const tokens = useTokens();
  const [backgroundColor, color] = chipColors(tokens, item, open);
  return (
    <View style={[styles.chip, { backgroundColor }]}>
      {option?.dot && <View style={[styles.dot, { backgroundColor: tokens.colors[option.dot] }]} />}
      <T variant="labelLarge" style={{ color, flexShrink: 1 }}>
        {option?.label}
      </T>
      <Glyph name={open ? 'arrow_drop_up' : 'arrow_drop_down'} size={20} color={color} />
    </View>
  );
}

/**
 * Gives the container's colour first and the content's second. The first case that holds wins: a
 * disabled item ignores quiet, and a quiet chip takes the primary pair while it is open.
 */
function chipColors({ material, stateLayer }: DesignTokens, item: ChoiceItem, open: boolean) {
  if (item.disabled) {
    // One colour at two strengths, in the same order as the pairs below, because the caller takes
    // them apart by position.
    const alphas = [stateLayer.disabledContainer, stateLayer.disabledContent];
    return alphas.map((alpha) => withAlpha(material.onSurface, alpha));
  }
  if (open) return [material.primary, material.onPrimary];
  if (item.quiet) return [material.surfaceContainerHighest, material.onSurfaceVariant];
  return [material.secondaryContainer, material.onSecondaryContainer];
}

type OptionProps = { option: ChoiceOption; shown: boolean; choose: (option: ChoiceOption) => void };

/**
 * Only the option's own disabled flag counts here, as a disabled item never has its menu open.
 */
function OptionRow({ option, shown, choose }: OptionProps) {
  const { material, ripple, stateLayer } = useTokens();
  // Disabling dims the texts alone: if the option is also the shown one, its background and check
  // mark keep their full strength.
  const { label, detail, disabled = false } = option;
  return (
    <Pressable
      role="menuitem"
      aria-disabled={disabled}
      disabled={disabled}
      onPress={() => choose(option)}
      android_ripple={{ color: ripple, foreground: true }}
      style={[styles.option, shown && { backgroundColor: material.secondaryContainer }]}
    >
      <View style={[styles.optionTexts, disabled && { opacity: stateLayer.disabledContent }]}>
        <T>{label}</T>
        {detail ? (
          <T variant="bodySmall" color="labelSecondary">
            {detail}
          </T>
        ) : null}
      </View>
      {shown && <MenuCheck />}
    </Pressable>
  );
}

/**
 * Chip and option have minimum heights, so they grow with labels that wrap or large type. The
 * option hides its overflow to keep the foreground ripple within the rounded corners.
 */
const styles = StyleSheet.create({
  anchor: { alignSelf: 'flex-start', maxWidth: '100%', marginTop: 4 },
  chip: {
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingStart: 12,
    paddingEnd: 6,
    paddingVertical: 4,
    borderRadius: 8,
  },
  dot: { width: 8, height: 8, borderRadius: 4, marginEnd: 4 },
  option: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginHorizontal: 6,
    paddingHorizontal: 12,
    paddingVertical: 8,
    borderRadius: 12,
    overflow: 'hidden',
  },
  optionTexts: { flexGrow: 1, flexShrink: 1 },
});
