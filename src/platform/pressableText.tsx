import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { withoutSecondTaps } from './secondTap';

/** A stretch within a text that can be pressed, as a link is: no `Pressable` fits in there. */
export function PressableText(text: ComponentProps<typeof Text>) {
  return <Text {...text} {...withoutSecondTaps(text)} />;
}
