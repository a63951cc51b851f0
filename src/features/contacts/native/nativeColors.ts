import { useMemo } from 'react';
import { parseColor, useTheme, useTokens } from '@/ui';

const roles = [
  'groupedBackground',
  'cell',
  'fillSecondary',
  'label',
  'labelSecondary',
  'separator',
  'tonal',
  'onTonal',
] as const;

export type NativeDirectoryColors = Record<(typeof roles)[number], number>;

/** What the native views are told of the app's look. */
export type NativeAppearance = { dark: boolean; accent: string; colors: NativeDirectoryColors };

/** As Android holds a colour: a signed 32-bit number with the alpha on top. */
export function argb(color: string): number {
  const [red, green, blue, alpha] = parseColor(color);
  return (Math.round(alpha * 255) << 24) | (red << 16) | (green << 8) | blue;
}

function useNativeDirectoryColors(): NativeDirectoryColors {
  const { hex } = useTokens();
  return useMemo(
    () => Object.fromEntries(roles.map((role) => [role, argb(hex[role])])) as NativeDirectoryColors,
    [hex],
  );
}

export function useDirectoryAppearance(): NativeAppearance {
  const { dark, c } = useTheme();
  return { dark, accent: c.accent, colors: useNativeDirectoryColors() };
}
