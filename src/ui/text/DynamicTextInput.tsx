import type { ComponentPropsWithRef } from 'react';
import { TextInput } from '@/platform/textInput';
import { usePlatformTextStyle } from './platformStyle';

/** A text field that follows the font size, and keeps what was typed when that changes. */
export function DynamicTextInput(props: ComponentPropsWithRef<typeof TextInput>) {
  return <TextInput {...props} style={usePlatformTextStyle(props.style, props)} />;
}
