import type { ComponentPropsWithRef } from 'react';
import { noteOwnersDoing } from '@/platform/secondTap';
import { TextInput } from '@/platform/textInput';
import { usePlatformTextStyle } from './platformStyle';

/** A text field that follows the font size, and keeps what was typed when that changes. */
export function DynamicTextInput(props: ComponentPropsWithRef<typeof TextInput>) {
  return (
    <TextInput
      {...props}
      onChange={(event) => {
        noteOwnersDoing();
        props.onChange?.(event);
      }}
      style={usePlatformTextStyle(props.style, props)}
    />
  );
}
