import { FlatList, View } from 'react-native';
import { GroupedRow, useTokens } from '@/ui';

const rows = Array.from({ length: 1000 }, (_, index) => ({
  key: String(index),
  title: `Setting ${index + 1}`,
  detail: index % 3 === 0 ? 'What it does, in a few words' : undefined,
}));

/** As long a list as the rows have to carry. */
export default function List() {
  const { colors, space } = useTokens();
  return (
    <FlatList
      testID="rows"
      data={rows}
      style={{ backgroundColor: colors.groupedBackground }}
      contentContainerStyle={{ padding: space.lg }}
      // Three screens on either side are enough for a finger, and quicker than the usual ten.
      windowSize={7}
      ItemSeparatorComponent={Gap}
      renderItem={({ item, index }) => (
        <GroupedRow
          first={index === 0}
          last={index === rows.length - 1}
          title={item.title}
          detail={item.detail}
          glyph={rowGlyph}
          toggle={index % 4 === 0 ? toggle : undefined}
          onPress={ignore}
        />
      )}
    />
  );
}

const Gap = () => <View style={{ height: 2 }} />;
const rowGlyph = { glyph: 'tune', tone: 'tint' } as const;
const toggle = { value: true, onChange: ignore };

function ignore() {}
