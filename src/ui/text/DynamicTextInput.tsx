import type { ComponentProps } from 'react';
import { TextInput } from 'react-native';
import { usePlatformTextStyle } from './platformStyle';

/** A text field that follows the font size, and keeps what was typed when that changes. */
export function DynamicTextInput(props: ComponentProps<typeof TextInput>) {
  return <TextInput {...props} style={usePlatformTextStyle(props.style, props)} />;
}
