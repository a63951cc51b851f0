/*
 * Draws the box around a field's input: the children, then the label, then the line on the bottom
 * edge. The label and the line are placed absolutely and come later, so they are painted over the
 * input.
 */
import { View } from 'react-native';
import { useTokens } from '../theme';
import { fieldColors, type FieldFrameProps, useFieldMetrics } from './fieldLook';
import { FloatingLabel } from './FloatingLabel';

/** Material's filled field: a tinted box on a line. */
export function FilledFrame({
  label,
  floated,
  focused,
  invalid,
  containerColor,
  children,
}: FieldFrameProps) {
  const { colors } = useTokens();
  const { height } = useFieldMetrics();
  // Both are names of colour roles: `line` is looked up in `colors` below, while `ink` goes to the
  // label as a name.
  const [line, ink] = fieldColors(focused, invalid);
  return (
    <View
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        minHeight: height,
        borderTopLeftRadius: 4,
        borderTopRightRadius: 4,
        overflow: 'hidden',
        backgroundColor: containerColor ?? colors.fill,
      }}
    >
      {children}
      {label && <FloatingLabel label={label} floated={floated} floatedTop={8} color={ink} />}
      <View
        style={{
          position: 'absolute',
          bottom: 0,
          width: '100%',
          height: focused ? 2 : 1,
          backgroundColor: colors[line],
        }}
      />
    </View>
  );
}
