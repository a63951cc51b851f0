import type { PressableProps, ViewStyle } from 'react-native';

/** The place of a child that covers a control as far as its `hitSlop` reaches. */
export function hitArea(slop: PressableProps['hitSlop']): ViewStyle {
  if (typeof slop === 'number') return { position: 'absolute', inset: -slop };
  const { top = 0, right = 0, bottom = 0, left = 0 } = slop ?? {};
  return { position: 'absolute', top: -top, right: -right, bottom: -bottom, left: -left };
}
