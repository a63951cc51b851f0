/*
 * Draws the assistant's mark as four rounded bars whose width, gap and height are all shares of
 * `size`, so it keeps its proportions from a small badge upwards.
 */
import { View } from 'react-native';
import { useTheme } from '@/ui';
import { centred } from '../boxes';

/**
 * These are shares of the full height and also the React keys, so no two may be equal.
 */
const barHeights = [0.35, 0.75, 1, 0.55];

export function AssistantMark({ size = 24, color }: { size?: number; color?: string }) {
  const { ai } = useTheme().c;
  const bar = { width: 0.13 * size, borderRadius: size, backgroundColor: color ?? ai };
  return (
    <View
      aria-hidden
      style={[centred, { flexDirection: 'row', width: size, height: size, gap: 0.09 * size }]}
    >
      {barHeights.map((share) => (
        <View key={share} style={[bar, { height: share * size }]} />
      ))}
    </View>
  );
}
