import type { RefObject } from 'react';
import type { TextInput } from 'react-native';

/** Focuses the field once what has just changed is on the screen. The answer calls that off. */
export function focusNextFrame(field: RefObject<TextInput | null>): () => void {
  const frame = requestAnimationFrame(() => field.current?.focus());
  return () => cancelAnimationFrame(frame);
}
