/*
 * Draws a whole settings page as one lazy list. The sections are flattened by listRows, then Row
 * picks the drawing by a row's part and Item picks the tile by the item's kind. An item's row also
 * carries its place in the section, which is handed on to the tile. Along the way the list reports
 * when it leaves its top or comes back to it, and keeps the bottom clear of the safe area and the
 * snackbar.
 */
import { useMemo, useRef } from 'react';
import { FlatList, type ScrollViewProps, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useFocusedKeyboard } from '@/platform/focusedKeyboard';
import { KeyboardAwareScrollView } from '@/platform/keyboardViews';
import { T, useSnackbarRoom } from '@/ui';
import { StatusText } from '../page/StatusText';
import { ChoiceTile } from './ChoiceTile';
import { type ListRow, listRows, rowSpacing } from './listRows';
import type { Place, SettingsItem, SettingsSection } from './settingsItems';
import { ContentTile, PlaceholderTile } from './Tile';
import { InfoTile, NavTile, ToggleTile } from './tiles';

export type SettingsListProps = {
  /**
   * The rows are built again only when this array is a new one, so a change made inside the same
   * array wouldn't be picked up.
   */
  sections: readonly SettingsSection[];
  /** Told whether the list has left its top. */
  onScrolledChange?: (scrolled: boolean) => void;
  contentTopInset?: number;
};

export function SettingsList({
  sections,
  onScrolledChange,
  contentTopInset = 8,
}: SettingsListProps) {
  const { bottom } = useSafeAreaInsets();
  const room = useSnackbarRoom();
  const rows = useMemo(() => listRows(sections), [sections]);
  // A ref and not state, so that scrolling doesn't draw the list again. It holds what was last
  // reported.
  const scrolled = useRef(false);
  // Only the kinds "tile" and "custom" have a content key, under which a page puts what it draws
  // itself, text fields included.
  const mayHoldFields = rows.some((row) => row.part === 'item' && 'content' in row.item);
  return (
    <>
      {mayHoldFields && <KeyboardWatch />}
      <FlatList
        data={rows}
        renderItem={renderRow}
        initialNumToRender={24}
        // A clipped field would lose the focus.
        removeClippedSubviews={false}
        renderScrollComponent={renderScroller}
        keyboardShouldPersistTaps="handled"
        onScroll={({ nativeEvent }) => {
          // Only crossings are reported: offsets of 0, 5, 40 and 0 give two calls, true and then
          // false. A negative offset from overscroll counts as the top.
          const now = nativeEvent.contentOffset.y > 0;
          if (now !== scrolled.current) onScrolledChange?.(now);
          scrolled.current = now;
        }}
        contentContainerStyle={{
          paddingHorizontal: 16,
          paddingTop: contentTopInset,
          paddingBottom: bottom + 24 + room,
        }}
      />
    </>
  );
}

/**
 * A component of its own, because a hook can't be called conditionally but a component can be
 * mounted conditionally. Whatever the hook makes draw again is then this empty component and not
 * the list.
 */
function KeyboardWatch() {
  useFocusedKeyboard();
  return null;
}

/**
 * All the props must be passed on, since FlatList follows the scrolling and decides which rows to
 * draw through the handlers among them.
 */
const renderScroller = (scroller: ScrollViewProps) => (
  <KeyboardAwareScrollView {...scroller} bottomOffset={24} />
);

/**
 * Each row gets the spacing beneath it, gaps included, and listRows counts on that when it sizes a
 * gap.
 */
const renderRow = ({ item }: { item: ListRow }) => (
  <View style={styles.row}>
    <Row row={item} />
  </View>
);

function Row({ row }: { row: ListRow }) {
  switch (row.part) {
    case 'item':
      return <Item item={row.item} place={row.place} />;
    case 'gap':
      return <View style={{ height: row.height }} />;
    case 'header':
      return (
        <T variant="titleSmall" weight="600" color="tintText" role="heading" style={styles.header}>
          {row.text}
        </T>
      );
    case 'footer':
      return (
        <T variant="bodyMedium" color="labelSecondary" style={styles.footer}>
          {row.text}
        </T>
      );
    case 'error':
      return (
        <View style={styles.footer}>
          <StatusText error={row.text} />
        </View>
      );
  }
}

/**
 * The order matters. Custom and content items go first, since their types have no placeholder
 * field to ask for. A placeholder then wins over the kind, so a toggle that is loading shows grey
 * blocks and no switch.
 */
function Item({ item, place }: { item: SettingsItem; place: Place }) {
  if (item.kind === 'custom') return item.content;
  if (item.kind === 'tile') return <ContentTile item={item} place={place} />;
  if (item.placeholder) return <PlaceholderTile item={item} place={place} />;
  switch (item.kind) {
    case 'nav':
      return <NavTile item={item} place={place} />;
    case 'toggle':
      return <ToggleTile item={item} place={place} />;
    case 'choice':
      return <ChoiceTile item={item} place={place} />;
    case 'info':
      return <InfoTile item={item} place={place} />;
  }
}

const styles = StyleSheet.create({
  row: { paddingBottom: rowSpacing },
  header: { paddingHorizontal: 16, paddingTop: 16, paddingBottom: 6 },
  footer: { paddingHorizontal: 16, paddingTop: 6, paddingBottom: 8 },
});
