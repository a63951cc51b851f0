import type { ComponentPropsWithRef } from 'react';
import { TextInput as PlainTextInput, type TextStyle } from 'react-native';

// A browser draws a ring around the field that is typed in; the app's fields show that themselves.
const ringless = { outlineStyle: 'none' } as unknown as TextStyle;

export function TextInput({
  style,
  submitBehavior,
  ...input
}: ComponentPropsWithRef<typeof PlainTextInput>) {
  return (
    <PlainTextInput
      {...input}
      // The browser's field knows the older name alone.
      blurOnSubmit={submitBehavior && submitBehavior === 'blurAndSubmit'}
      style={[ringless, style]}
    />
  );
}
