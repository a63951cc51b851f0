import type { ComponentPropsWithRef } from 'react';
import { Pressable as PlainPressable } from 'react-native';
import { withoutSecondTaps, type FingerDown } from './secondTap';
import { SeenFirst } from './seenFirst';

export type PlainPressableProps = ComponentPropsWithRef<typeof PlainPressable> & {
  /** It is there to be tapped again and again, as a key is. */
  repeatedly?: boolean;
};

export type PressableProps = PlainPressableProps & {
  /**
   * For a press that reaches somebody else, spends money, agrees to something or can't be undone:
   * what it does, in a few words. A finger's press counts only once just this has stood there, in
   * its place, for half a second, or half of that if the owner's own press or typing has brought it.
   * Nothing else that is pressed may lie within.
   */
  onceSeen?: string;
};

/** Takes one press for a double tap. */
export function Pressable({ onceSeen, ...pressable }: PressableProps) {
  if (onceSeen === undefined) return draw(pressable);
  return <SeenFirst words={onceSeen} pressable={pressable} draw={draw} />;
}

const draw = (
  { repeatedly, ...pressable }: PlainPressableProps,
  isAimed?: (down: FingerDown) => boolean,
) => <PlainPressable {...pressable} {...withoutSecondTaps(pressable, repeatedly, isAimed)} />;
