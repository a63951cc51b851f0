import type { ComponentPropsWithRef } from 'react';
import { TextInput as PlainTextInput, type TextStyle } from 'react-native';
import type * as Phone from './textInput';

// A browser draws a ring around the field that is typed in; the app's fields show that themselves.
const ringless = { outlineStyle: 'none' } as unknown as TextStyle;

// On a phone a field of several lines grows with its text.
const growing = { fieldSizing: 'content' } as TextStyle;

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
      style={[ringless, input.multiline && growing, style]}
    />
  );
}

export const caretAfterChange: typeof Phone.caretAfterChange = ({ target }) =>
  target instanceof HTMLInputElement ? (target.selectionEnd ?? undefined) : undefined;

export const reportsLate: boolean = false;
