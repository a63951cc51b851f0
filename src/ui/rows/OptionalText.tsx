import type { StyleProp, TextStyle } from 'react-native';
import { DynamicText } from '../text';

export function OptionalText({ text, style }: { text?: string; style?: StyleProp<TextStyle> }) {
  return text ? <DynamicText style={style}>{text}</DynamicText> : null;
}
