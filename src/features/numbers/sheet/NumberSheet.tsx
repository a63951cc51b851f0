/*
 * Centres the number search in a column no wider than the readable width, and spreads the whole
 * selection into the panel as props.
 */
import { View } from 'react-native';
import { useReadableWidth } from '@/ui';
import { NumberDiscoveryPanel } from './NumberDiscoveryPanel';
import type { NumberSelection } from './useNumberSheetSelection';

export function NumberSheet({ selection }: { selection: NumberSelection }) {
  const maxWidth = useReadableWidth();
  return (
    <View style={{ flexGrow: 1, width: '100%', maxWidth, alignSelf: 'center' }}>
      <NumberDiscoveryPanel {...selection} />
    </View>
  );
}
