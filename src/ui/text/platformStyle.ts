import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';
import { platformTextStyle } from '@/platform/display';
import { useFontScale } from '../theme';

type Scaling = { allowFontScaling?: boolean; maxFontSizeMultiplier?: number | null };

/** A text style as the platform needs it, so that it follows the owner's font size. */
export function usePlatformTextStyle(
  style: StyleProp<TextStyle>,
  { allowFontScaling = true, maxFontSizeMultiplier }: Scaling,
): TextStyle {
  const fontScale = useFontScale();
  // No multiplier, or one of 0, sets no limit.
  const limited = Math.min(fontScale, maxFontSizeMultiplier || Infinity);
  return platformTextStyle(StyleSheet.flatten(style) ?? {}, allowFontScaling ? limited : 1);
}
