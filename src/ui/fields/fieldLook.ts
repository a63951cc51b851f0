import type { ReactNode } from 'react';
import { useFontScale, type ColorRole } from '../theme';

/** What stands around a field's input, which is its child. */
export type FieldFrameProps = {
  label?: string;
  /** Whether the label has gone up to make room for the text. */
  floated: boolean;
  focused: boolean;
  invalid: boolean;
  /** In place of a filled field's tint. */
  containerColor?: string;
  children: ReactNode;
};

/** Text of this size has lines of 24, and the label above it three quarters of that. */
const lineHeight = 24;
export const labelScale = 0.75;

/** A field's measures, which grow with the owner's text: 56 high at the ordinary size. */
export function useFieldMetrics() {
  const line = lineHeight * Math.max(1, useFontScale());
  const labelLine = labelScale * line;
  const height = labelLine + line + 14;
  return { height, labelLine, centred: (height - line) / 2 };
}

/** The colours of a field's line and of its label. */
export function fieldColors(focused: boolean, invalid: boolean): [ColorRole, ColorRole] {
  if (invalid) return ['destructive', 'destructive'];
  return focused ? ['tint', 'tintText'] : ['labelSecondary', 'labelSecondary'];
}
