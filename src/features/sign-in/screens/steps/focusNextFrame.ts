import type { RefObject } from 'react';
import type { TextInput } from 'react-native';

/** Focuses the field once what has just changed is on the screen. The answer calls that off. */
export function focusNextFrame(field: RefObject<TextInput | null>): () => void {
  // A phone takes the keyboard from a field that is locked, yet counts it as focused ever after.
  field.current?.blur();
  const frame = requestAnimationFrame(() => field.current?.focus());
  return () => cancelAnimationFrame(frame);
}
