/*
 * Draws contact rows with their action chips and, as a separate component, the chips for actions
 * that belong to no row. Presses go up through act with the action's name, plus the row's id where
 * there is one. Effects count commits, row draws and control updates in the store, whose counters
 * the directory's diagnostics read, so a change to the memoization here changes those numbers too.
 */
import { memo, useCallback, useEffect } from 'react';
import { FlatList, StyleSheet, Text, View } from 'react-native';
import { Chip, chipRow, paint } from './controls';
import type { Colors, Controls, Row } from './protocol';
import type { RowStore } from './rowStore';

export type Act = (action: string, id?: string) => void;

type Drawing = { colors: Colors; store: RowStore; act: Act };

export const DirectoryList = memo(function DirectoryList(props: Drawing & { rows: Row[] }) {
  const { rows, colors, store, act } = props;
  // An empty list isn't counted, so contactCommits rises only when there are rows to show.
  useEffect(() => {
    if (rows.length > 0) store.count('contactCommits');
  }, [rows, store]);
  // Kept the same between draws, since a new function would make the FlatList draw its rows again.
  const renderItem = useCallback(
    ({ item }: { item: Row }) => (
      <DirectoryRow row={item} colors={colors} store={store} act={act} />
    ),
    [act, colors, store],
  );
  return <FlatList data={rows} renderItem={renderItem} windowSize={3} />;
});

const DirectoryRow = memo(function DirectoryRow(props: Drawing & { row: Row }) {
  const { row, colors, store, act } = props;
  // With no dependency list this runs after each draw of the row; memo keeps rows with unchanged
  // properties out of the count.
  useEffect(() => store.count('contactBinds'));
  const actions = {
    select: 'Open',
    call: 'Call',
    message: 'Message',
    ask: 'Ask',
    favorite: row.favorite ? 'Unstar' : 'Star',
  };
  return (
    <View style={[styles.row, { backgroundColor: paint(colors.cell) }]}>
      <Text style={{ color: paint(colors.label) }}>{`${row.name} · ${row.detail}`}</Text>
      <View style={chipRow}>
        {Object.entries(actions).map(([action, title]) => (
          <Chip
            key={action}
            title={title}
            label={`${title} ${row.name}`}
            colors={colors}
            onPress={() => act(action, row.id)}
          />
        ))}
      </View>
    </View>
  );
});

/** The actions that belong to no row. */
export function Management({ controls, colors, store, act }: Drawing & { controls: Controls }) {
  const { importAvailable, importing, duplicateCount, legacyNames, myCard } = controls;
  useEffect(() => store.count('managementUpdates'), [controls, store]);
  // A false title leaves its chip out. The counts are compared with 0 because a bare 0 would pass
  // through the && below and be drawn.
  const titles = {
    new: 'New',
    import: importAvailable && (importing ? 'Importing' : 'Import'),
    duplicates: duplicateCount > 0 && 'Duplicates',
    restore: legacyNames.length > 0 && 'Restore favorites',
    settings: myCard && 'My Card',
  };
  return (
    <View style={[chipRow, styles.management]}>
      {Object.entries(titles).map(
        ([action, title]) =>
          title && (
            <Chip
              key={action}
              title={title}
              colors={colors}
              disabled={!controls.ready}
              onPress={() => act(action)}
            />
          ),
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 8, marginHorizontal: 16, marginBottom: 2, padding: 12 },
  management: { paddingHorizontal: 16, paddingBottom: 8 },
});
