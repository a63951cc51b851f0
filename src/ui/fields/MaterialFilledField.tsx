import { View } from 'react-native';
import { useTokens } from '../theme';
import { fieldColors, type FieldFrameProps, useFieldMetrics } from './fieldLook';
import { FloatingLabel } from './FloatingLabel';

/** Material's filled field: a tinted box on a line. */
export function MaterialFilledField({
  label,
  floated,
  focused,
  invalid,
  containerColor,
  children,
}: FieldFrameProps) {
  const { colors } = useTokens();
  const { height } = useFieldMetrics();
  const [line, ink] = fieldColors(focused, invalid);
  // In its ground's colour the box can't be seen, and the line goes by the text.
  const lineInset = containerColor ? 16 : 0;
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
          start: lineInset,
          end: lineInset,
          height: focused ? 2 : 1,
          backgroundColor: colors[line],
        }}
      />
    </View>
  );
}
