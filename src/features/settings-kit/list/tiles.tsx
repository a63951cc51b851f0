/*
 * Draws a row of a settings list: one that is pressed or picked, one that switches, or one that
 * only shows a value. Each row spreads its `place` into a `Tile`, hands it the item and adds the
 * states that assistive technology reads. The switch row goes through `useTileSetting`, which
 * shows a choice before its save has ended.
 */
import { MaterialSwitch, RadioButton, rowLabel, T } from '@/ui';
import { useOptimisticSetting } from '../saves/useOptimisticSetting';
import type { ChoiceItem, InfoItem, NavItem, Place, ToggleItem } from './settingsItems';
import { Tile } from './Tile';

export function NavTile({ item, place }: { item: NavItem; place: Place }) {
  const { selected, value, disabled, repeatedly, onPress } = item;
  const tile = {
    ...place,
    item,
    'aria-label': rowLabel(item),
    'aria-disabled': disabled,
    repeatedly,
    onPress: () => onPress(),
  };
  // False still makes a radio row, only undefined makes a button. A radio row doesn't draw `value`
  // at its end.
  if (selected !== undefined) {
    const mark = <RadioButton selected={selected} />;
    return <Tile {...tile} role="radio" aria-checked={selected} end={mark} />;
  }
  return <Tile {...tile} role="button" end={value ? <TileValue>{value}</TileValue> : null} />;
}

export function TileValue({ children }: { children: string }) {
  return (
    <T variant="bodyMedium" color="labelSecondary" align="right" style={{ maxWidth: '40%' }}>
      {children}
    </T>
  );
}

export function useTileSetting<Value>(
  { title, retry }: ToggleItem | ChoiceItem,
  stored: Value,
  save: (value: Value) => unknown,
) {
  // With `retry` set to 'idempotent' a plain 503 offers "Try again"; without it the failure is
  // only told.
  return useOptimisticSetting(stored, save, undefined, `Couldn't save “${title}”.`, { retry });
}

export function ToggleTile({ item, place }: { item: ToggleItem; place: Place }) {
  // `value` is the choice on show and may be ahead of `item.value`, so a second tap during a save
  // flips what the owner sees.
  const { value, set } = useTileSetting(item, item.value, item.onChange);
  return (
    <Tile
      {...place}
      item={item}
      role="switch"
      aria-label={item.title}
      accessibilityHint={item.detail}
      aria-checked={value}
      aria-disabled={item.disabled}
      onPress={() => set(!value)}
      // The tile dims it with the rest.
      end={<MaterialSwitch value={value} />}
    />
  );
}

export function InfoTile({ item, place }: { item: InfoItem; place: Place }) {
  return <Tile {...place} item={item} aside={item.value} aria-disabled={item.disabled} />;
}
