import { Text, type GestureResponderEvent } from 'react-native';
import type * as Phone from './pressableText';
import { countsAsPress, fingerDown } from './secondTap';

/** A browser tells a text of its clicks alone, so the finger came down where and when it clicks. */
export const PressableText: typeof Phone.PressableText = ({ onPress, ...text }) => (
  <Text {...text} onPress={onPress && ((click) => isFirstTap(click) && onPress(click))} />
);

function isFirstTap({ nativeEvent, timeStamp }: GestureResponderEvent): boolean {
  const { detail } = nativeEvent as unknown as MouseEvent;
  // A keyboard's and a screen reader's click comes without a tap.
  if (detail === 0) return true;
  const { pageX, pageY } = nativeEvent;
  fingerDown({ nativeEvent: { pageX, pageY, timestamp: timeStamp } });
  return countsAsPress();
}
