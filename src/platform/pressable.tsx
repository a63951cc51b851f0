import type { ComponentPropsWithRef } from 'react';
import { Pressable as PlainPressable } from 'react-native';
import { withoutSecondTaps } from './secondTap';

export type PressableProps = ComponentPropsWithRef<typeof PlainPressable> & {
  /** It is there to be tapped again and again, as a key is. */
  repeatedly?: boolean;
};

/** Takes one press for a double tap. */
export function Pressable({ repeatedly, ...pressable }: PressableProps) {
  return <PlainPressable {...pressable} {...withoutSecondTaps(pressable, repeatedly)} />;
}
