import { View, type ViewProps } from 'react-native';

/** A rule from one card's mark down to the next card, and beside it what makes a call go that way. */
export function CardLink({ color, children, ...view }: ViewProps & { color: string }) {
  return (
    <View {...view} style={{ minHeight: 48, flexDirection: 'row', gap: 12, marginStart: 35 }}>
      <View style={{ width: 2, backgroundColor: color }} />
      <View style={{ flex: 1, justifyContent: 'center', paddingVertical: 8 }}>{children}</View>
    </View>
  );
}
