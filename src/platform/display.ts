import { AccessibilityInfo, Dimensions, useColorScheme, type TextStyle } from 'react-native';

export type ColorScheme = 'light' | 'dark';

/** The window's width in density-independent pixels, and how much the owner enlarges text. */
export type WindowMetrics = { width: number; fontScale: number };

export type AccessibilitySetting = 'reducedMotion' | 'reducedTransparency';

const queries = {
  reducedMotion: () => AccessibilityInfo.isReduceMotionEnabled(),
  reducedTransparency: () => AccessibilityInfo.isReduceTransparencyEnabled(),
};

const events = {
  reducedMotion: 'reduceMotionChanged',
  reducedTransparency: 'reduceTransparencyChanged',
} as const;

export function readWindow(): WindowMetrics {
  const { width, fontScale } = Dimensions.get('window');
  return { width, fontScale };
}

export function subscribeWindow(listener: () => void): () => void {
  const subscription = Dimensions.addEventListener('change', listener);
  return () => subscription.remove();
}

export function useSystemScheme(): ColorScheme {
  return useColorScheme() === 'dark' ? 'dark' : 'light';
}

export async function readAccessibility(setting: AccessibilitySetting): Promise<boolean> {
  return queries[setting]();
}

export function subscribeAccessibility(
  setting: AccessibilitySetting,
  listener: (on: boolean) => void,
): () => void {
  const subscription = AccessibilityInfo.addEventListener(events[setting], listener);
  return () => subscription.remove();
}

/** A text style as it has to be handed to the platform. The phone enlarges text by itself. */
export function platformTextStyle<Style extends TextStyle>(
  style: Style,
  _fontScale: number,
): Style {
  return style;
}
