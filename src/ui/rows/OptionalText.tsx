/*
 * Renders nothing for missing or empty text, so callers can pass an optional string unchecked.
 */
import type { StyleProp, TextStyle } from 'react-native';
import { DynamicText } from '../text';

type OptionalTextProps = { text?: string; role?: 'alert'; style?: StyleProp<TextStyle> };

export function OptionalText({ text, ...look }: OptionalTextProps) {
  return text ? <DynamicText {...look}>{text}</DynamicText> : null;
}
