/*
 * Draws a single box of the code from its props alone: the digit if there is one, otherwise a
 * small mark. It holds no state, and `memo` spares boxes whose props are unchanged when another
 * digit is typed.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { T, useTokens } from '@/ui';

export type CodeBoxProps = {
  /**
   * Missing for a box beyond the typed digits. A zero is the string '0', which is truthy, so it is
   * drawn.
   */
  digit?: string;
  /** The next digit goes here. */
  active: boolean;
  invalid: boolean;
};

/** One digit of a code, or the place for it. */
export const CodeBox = memo(function CodeBox({ digit, active, invalid }: CodeBoxProps) {
  const { colors } = useTokens();
  return (
    <View
      style={{
        flex: 1,
        minHeight: 56,
        alignItems: 'center',
        justifyContent: 'center',
        borderRadius: 12,
        borderCurve: 'continuous',
        borderWidth: 2,
        borderColor: invalid ? colors.destructive : active ? colors.tint : 'transparent',
        backgroundColor: colors.fill,
      }}
    >
      {digit ? (
        <T variant="headlineSmall" tabular>
          {digit}
        </T>
      ) : (
        <BoxMark caret={invalid && active} />
      )}
    </View>
  );
});

/**
 * The caret bar appears just in the active box of a refused code; other empty boxes show a dot.
 */
function BoxMark({ caret }: { caret: boolean }) {
  const { colors } = useTokens();
  return (
    <View
      style={
        caret
          ? { width: 2, height: 24, borderRadius: 1, backgroundColor: colors.label }
          : { width: 5, height: 5, borderRadius: 2.5, backgroundColor: colors.labelTertiary }
      }
    />
  );
}
