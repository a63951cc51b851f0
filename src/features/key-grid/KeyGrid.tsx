import { memo } from 'react';
import { View } from 'react-native';
import { unrecorded } from '@/platform/unrecorded';
import { DialKey, type KeyGridProps } from './DialKey';
import { keypadKeys } from './keypadKeys';

const rows = [0, 3, 6, 9].map((first) => keypadKeys.slice(first, first + 3));

/** The twelve dial keys. Given the same face and callbacks, it is not drawn again. */
export const KeyGrid = memo(function KeyGrid(grid: KeyGridProps) {
  const { rowGap, columnGap } = grid.face;
  return (
    // A key that lights up tells a digit of the number.
    <View {...unrecorded} style={{ alignItems: 'center', gap: rowGap }}>
      {rows.map((row, place) => (
        <View key={place} style={{ flexDirection: 'row', gap: columnGap }}>
          {row.map((entry) => (
            <DialKey key={entry.key} entry={entry} {...grid} />
          ))}
        </View>
      ))}
    </View>
  );
});
