/*
 * Draws the outline as a row of pieces behind the input: a rounded start, a gap as wide as the
 * small label, and an end that takes the rest. When the label floats, the gap drops its top border
 * and the label lies in the opening.
 */
import { StyleSheet, View } from 'react-native';
import { T } from '../text';
import { useTokens } from '../theme';
import { fieldColors, type FieldFrameProps, useFieldMetrics } from './fieldLook';
import { FloatingLabel } from './FloatingLabel';

/** Material's outlined field. The outline is three pieces, so its gap shows whatever lies behind. */
export function OutlinedFrame({ label, floated, focused, invalid, children }: FieldFrameProps) {
  const { colors, material } = useTokens();
  const { height, labelLine } = useFieldMetrics();
  const [line, ink] = fieldColors(focused, invalid);
  const width = focused ? 2 : 1;
  const stroke = {
    borderColor: focused || invalid ? colors[line] : material.outline,
    borderTopWidth: width,
    borderBottomWidth: width,
  };
  // The floated label sits astride the top edge. At the ordinary size `labelLine` is 18, so the
  // label starts at -9 and the margin keeps those 9 free above the frame.
  return (
    <View style={[styles.frame, { minHeight: height, marginTop: label ? labelLine / 2 : 0 }]}>
      <View aria-hidden importantForAccessibility="no-hide-descendants" style={styles.outline}>
        <View style={[stroke, styles.start, { borderStartWidth: width }]} />
        {label && (
          <View style={[stroke, styles.gap, floated && { borderTopWidth: 0 }]}>
            <T variant="bodySmall" numberOfLines={1} style={styles.gapMeasure}>
              {label}
            </T>
          </View>
        )}
        <View style={[stroke, styles.end, { borderEndWidth: width }]} />
      </View>
      {children}
      {label && (
        <FloatingLabel label={label} floated={floated} floatedTop={-labelLine / 2} color={ink} />
      )}
    </View>
  );
}

/**
 * The invisible text of `gapMeasure` gives the gap its width. A long label shrinks the gap, since
 * `end` keeps at least 12.
 */
const styles = StyleSheet.create({
  frame: { flexDirection: 'row', alignItems: 'center' },
  outline: { position: 'absolute', inset: 0, flexDirection: 'row', pointerEvents: 'none' },
  start: { width: 12, borderTopStartRadius: 4, borderBottomStartRadius: 4 },
  gap: { flexShrink: 1, paddingHorizontal: 4 },
  gapMeasure: { opacity: 0 },
  end: { flex: 1, minWidth: 12, borderTopEndRadius: 4, borderBottomEndRadius: 4 },
});
