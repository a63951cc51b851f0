import { useMemo } from 'react';
import { clamp } from '@/domain';
import { useTokens, type TypeStyleName } from '@/ui';
import type { KeyFace } from './DialKey';

type KeySize = Pick<
  KeyFace,
  'width' | 'height' | 'radius' | 'pressedRadius' | 'columnGap' | 'rowGap'
> & { digitStyle: TypeStyleName };

const lineHeights = { digit: 30, letters: 12 };

/** Larger type stays inside the key. */
const largestType = (height: number) =>
  clamp(height / (lineHeights.digit + lineHeights.letters), 1, 1.2);

/** Keys of a size, in the theme's colours. It is the same face for as long as `size` is the same object. */
export function useKeyFace(size: KeySize): KeyFace {
  const { colors, ripple, type } = useTokens();
  return useMemo(() => {
    const { digitStyle, ...shape } = size;
    return {
      ...shape,
      fill: colors.keypad,
      ripple,
      digit: { ...type[digitStyle], lineHeight: lineHeights.digit, color: colors.label },
      letters: {
        ...type.labelSmall,
        lineHeight: lineHeights.letters,
        color: colors.labelSecondary,
      },
      maxFontSizeMultiplier: largestType(size.height),
    };
  }, [colors, ripple, size, type]);
}
