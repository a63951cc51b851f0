import type { ViewStyle } from 'react-native';
import type { TypeStyleName } from '../theme';
import { touchTarget } from '../theme/measures';

export type ActionMetrics = {
  height: number;
  /** The line height of the label. */
  line: number;
  padding: number;
  icon: number;
  /** Between the icon and the label. */
  gap: number;
  /** The corners of the square form. */
  square: number;
  type: TypeStyleName;
};

export type ActionSize = 'xs' | 's' | 'm' | 'l';

/** The sizes of a button. */
export const actionMetrics: Record<ActionSize, ActionMetrics> = {
  xs: { height: 32, line: 20, padding: 12, icon: 20, gap: 4, square: 12, type: 'labelLarge' },
  s: { height: 40, line: 20, padding: 16, icon: 20, gap: 8, square: 12, type: 'labelLarge' },
  m: { height: 56, line: 24, padding: 24, icon: 24, gap: 8, square: 16, type: 'titleMedium' },
  l: { height: 96, line: 32, padding: 40, icon: 32, gap: 12, square: 28, type: 'headlineSmall' },
};

/** How much the owner enlarges text, and how many pixels make a unit. */
export type DisplayScale = { fontScale: number; scale: number };

/** A button grows by as much as its label's line does. */
export function actionHeight(size: ActionSize, { fontScale, scale }: DisplayScale): number {
  const { height, line } = actionMetrics[size];
  return centredInTarget(Math.max(height, Math.round(line * fontScale + height - line)), scale);
}

export const actionMinHeight = (size: ActionSize, display: DisplayScale) => ({
  minHeight: actionHeight(size, display),
});

/** One pixel more where a control would else stand off the pixels in the middle of its target. */
export function centredInTarget(height: number, scale: number): number {
  if (height >= touchTarget) return height;
  const pixels = Math.round(height * scale);
  const spare = Math.round(touchTarget * scale) - pixels;
  return spare % 2 ? (pixels + 1) / scale : height;
}

/** How far a control's touch target reaches beyond it, where the control is the lower one. */
export function touchMargin(height: number): { top: number; bottom: number } | undefined {
  const margin = (touchTarget - height) / 2;
  return margin > 0 ? { top: margin, bottom: margin } : undefined;
}

/** Corners that differ between the start and the end, for buttons that stand together. */
export const sidedShape = (start: number, end: number): ViewStyle => ({
  borderTopStartRadius: start,
  borderBottomStartRadius: start,
  borderTopEndRadius: end,
  borderBottomEndRadius: end,
});
