/*
 * Draws the radio and checkbox marks purely from their props, without handlers and hidden from
 * screen readers. Both take their colour from useMarkColor, so the on, off and disabled states
 * match between them.
 */
import { StyleSheet, View } from 'react-native';
import { Glyph } from '../glyphs';
import { useTokens, withAlpha } from '../theme';

// Like the switch, these only show a value: what they stand in is pressed and read out.

export function RadioButton({ selected, disabled }: { selected: boolean; disabled?: boolean }) {
  const color = useMarkColor(selected, disabled);
  return (
    <View aria-hidden style={[styles.mark, styles.ring, { borderColor: color }]}>
      {selected && <View style={[styles.dot, { backgroundColor: color }]} />}
    </View>
  );
}

export function Checkbox({ checked, disabled }: { checked: boolean; disabled?: boolean }) {
  const { material } = useTokens();
  const color = useMarkColor(checked, disabled);
  // A checked box drops its border, because the border counts towards the 18 of its width: with 2
  // on each side only 14 would be left for the tick of 18.
  const look = checked ? { backgroundColor: color, borderWidth: 0 } : { borderColor: color };
  return (
    <View aria-hidden style={[styles.mark, styles.box, look]}>
      {checked && <Glyph name="check" size={18} color={material.onPrimary} />}
    </View>
  );
}

function useMarkColor(on: boolean, disabled = false): string {
  const { material, stateLayer } = useTokens();
  // Disabled wins over on, so then only the dot or the tick still shows the choice.
  if (disabled) return withAlpha(material.onSurface, stateLayer.disabledContent);
  return on ? material.primary : material.onSurfaceVariant;
}

// With their margins both take the 24 by 24 of a glyph.
const styles = StyleSheet.create({
  mark: { borderWidth: 2, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  ring: { width: 20, height: 20, margin: 2, borderRadius: 10 },
  dot: { width: 10, height: 10, borderRadius: 5 },
  box: { width: 18, height: 18, margin: 3, borderRadius: 2 },
});
