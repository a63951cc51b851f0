/*
 * The building blocks of the contact page's sections: rows, rows with a menu, headers and
 * footnotes. A section works out each row's place with placeOf and spreads it into a Tile or a
 * MenuTile. MenuTile is a Tile that opens a dropdown of choices and keeps the open state itself.
 * Whether a choice closes that menu depends on the checkboxes flag.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { LineMarkGlyph } from '@/features/lines';
import type { LineMark } from '@/presentation';
import {
  Checkbox,
  DropdownMenu,
  Glyph,
  MenuCheck,
  MenuItem,
  SegmentedRow,
  T,
  useTokens,
  type GlyphName,
  type SegmentedRowProps,
} from '@/ui';

/** Where a tile stands in its section, which rounds its outer corners. */
export type Place = { first: boolean; last: boolean };

/**
 * count must be the number of tiles drawn, not of candidates. A lone tile, placeOf(0, 1), is both
 * first and last; placeOf(1, 3) is neither.
 */
export const placeOf = (index: number, count: number): Place => ({
  first: index === 0,
  last: index === count - 1,
});

type TileProps = Place &
  Pick<SegmentedRowProps, 'onPress' | 'role' | 'aria-label' | 'aria-disabled' | 'accessible'> & {
    title: string;
    supporting?: string;
    trailing?: ReactNode;
  };

export function Tile({ title, supporting, trailing, ...row }: TileProps) {
  // A row with onPress is a button unless the caller names a role, which wins because row is
  // spread afterwards. Without onPress it has no role of its own.
  return (
    <SegmentedRow role={row.onPress && 'button'} {...row} contentStyle={styles.tile}>
      <View style={styles.texts}>
        <T variant="bodyLarge">{title}</T>
        {supporting ? (
          <T variant="bodyMedium" color="labelSecondary">
            {supporting}
          </T>
        ) : null}
      </View>
      {trailing}
    </SegmentedRow>
  );
}

/**
 * Only the text shrinks when room is short, so the mark keeps its size.
 */
export function TrailingValue({ text, mark }: { text: string; mark?: LineMark }) {
  return (
    <View style={styles.value}>
      {mark && <LineMarkGlyph mark={mark} size={16} />}
      <T variant="bodyMedium" color="labelSecondary" style={styles.valueText}>
        {text}
      </T>
    </View>
  );
}

export type MenuChoice = {
  key: string;
  label: string;
  icon?: GlyphName;
  ticked?: boolean;
  /**
   * Left out, it counts as enabled.
   */
  enabled?: boolean;
  action: () => void;
};

type MenuTileProps = Place & {
  title: string;
  supporting?: string;
  value?: string;
  mark?: LineMark;
  choices: readonly MenuChoice[];
  enabled?: boolean;
  /** Several can be ticked, so the menu stays open. */
  checkboxes?: boolean;
  /** The end of the tile that the menu hangs from. */
  anchor?: 'title' | 'value';
  /**
   * Read out in place of the tile's own texts, so it has to carry the value as well as the title.
   */
  description: string;
};

export function MenuTile(props: MenuTileProps) {
  // What is left in tile is the title, the supporting text and the place, which go to Tile as they
  // are.
  const { value, mark, choices, enabled = true, checkboxes, anchor, description, ...tile } = props;
  const [open, setOpen] = useState(false);
  // Closes the menu when its tile becomes disabled under it, as the group tile does when the
  // connection drops. React lets a component set its own state while rendering and then renders it
  // again at once; the check on open keeps that from looping.
  if (open && !enabled) setOpen(false);
  // The trailing value is left out only when it is undefined, so an empty string still draws one.
  // A disabled tile loses its onPress as well as being announced as disabled.
  return (
    <View>
      <Tile
        {...tile}
        accessible
        role="button"
        aria-label={description}
        aria-disabled={!enabled}
        onPress={enabled ? () => setOpen(true) : undefined}
        trailing={value !== undefined && <TrailingValue text={value} mark={mark} />}
      />
      {/* Beside the tile, not in it, so that a touch in the menu is none on the tile. */}
      <DropdownMenu
        open={open}
        onDismiss={() => setOpen(false)}
        anchor={null}
        style={[styles.anchor, anchor === 'title' ? { start: 16 } : { end: 16 }]}
      >
        {choices.map((choice) => (
          <MenuChoiceItem
            key={choice.key}
            choice={choice}
            checkbox={checkboxes}
            onClose={() => setOpen(false)}
          />
        ))}
      </DropdownMenu>
    </View>
  );
}

/**
 * Puts the tick into words for screen readers: "Friends" with a tick becomes "Friends, checked".
 */
export const withTickSaid = (label: string, ticked: boolean) =>
  `${label}, ${ticked ? 'checked' : 'not checked'}`;

type ChoiceItemProps = { choice: MenuChoice; checkbox?: boolean; onClose: () => void };

function MenuChoiceItem({ choice, checkbox, onClose }: ChoiceItemProps) {
  const { label, icon, ticked = false, enabled = true, action } = choice;
  const { material, stateLayer } = useTokens();
  // Leaves onClose uncalled, so the menu stays open for further ticks. Only a press outside the
  // choices, by way of onDismiss, or a disabled tile closes it.
  if (checkbox) {
    return (
      <MenuItem
        label={label}
        accessibilityLabel={withTickSaid(label, ticked)}
        leading={<Checkbox checked={ticked} />}
        disabled={!enabled}
        onPress={action}
      />
    );
  }
  // The glyph is dimmed here by hand, with the same token scale that the theme gives for disabled
  // content. The tick stands at the end, apart from the glyph.
  return (
    <MenuItem
      label={label}
      leading={
        icon && (
          <View style={{ opacity: enabled ? 1 : stateLayer.disabledContent }}>
            <Glyph name={icon} color={material.onSurfaceVariant} />
          </View>
        )
      }
      trailing={ticked && <MenuCheck />}
      disabled={!enabled}
      onPress={() => {
        // Closing comes first, so the menu goes even if the action throws.
        onClose();
        action();
      }}
    />
  );
}

export function SectionHeader({ title }: { title: string }) {
  return (
    <T variant="titleSmall" weight="600" color="tintText" role="heading" style={styles.header}>
      {title}
    </T>
  );
}

/**
 * Takes one plain string, so a caller with several parts joins them first.
 */
export function Footnote({ children }: { children: string }) {
  return (
    <T variant="bodySmall" color="labelSecondary" style={styles.footnote}>
      {children}
    </T>
  );
}

/**
 * anchor is a strip without width, 16 in from one end and 8 from the top and bottom of the tile.
 * It takes up no room in the layout and gives the menu a position.
 */
const styles = StyleSheet.create({
  // At a large type size the value goes beneath the title, rather than squeeze it.
  tile: { minHeight: 56, flexWrap: 'wrap', alignContent: 'center', rowGap: 2 },
  texts: { flexGrow: 1, flexShrink: 1, maxWidth: '100%' },
  value: { flexDirection: 'row', alignItems: 'center', gap: 6, maxWidth: '100%' },
  valueText: { flexShrink: 1 },
  anchor: { position: 'absolute', top: 8, bottom: 8, width: 0 },
  header: { paddingHorizontal: 16, paddingTop: 20, paddingBottom: 6 },
  footnote: { paddingHorizontal: 16, paddingTop: 10, paddingBottom: 4 },
});
