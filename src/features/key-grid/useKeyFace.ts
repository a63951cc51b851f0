import { useMemo } from 'react';
import { useTokens, type TypeStyleName } from '@/ui';
import type { KeyFace } from './DialKey';

type KeySize = Pick<
  KeyFace,
  'width' | 'height' | 'radius' | 'pressedRadius' | 'columnGap' | 'rowGap'
> & { digitStyle: TypeStyleName };

/** Keys of a size, in the theme's colours. It is the same face for as long as `size` is the same object. */
export function useKeyFace(size: KeySize): KeyFace {
  const { colors, ripple, type } = useTokens();
  return useMemo(() => {
    const { digitStyle, ...shape } = size;
    return {
      ...shape,
      fill: colors.keypad,
      ripple,
      digit: { ...type[digitStyle], lineHeight: 30, color: colors.label },
      letters: { ...type.labelSmall, lineHeight: 12, color: colors.labelSecondary },
      maxFontSizeMultiplier: 1.2,
    };
  }, [colors, ripple, size, type]);
}
