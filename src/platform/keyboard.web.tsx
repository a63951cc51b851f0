/*
 * Takes the keyboard's height from the simulated display, renders again when that changes, and
 * pads a page by it.
 */
import { useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import type * as Phone from './keyboard';
import { simulatedDisplay } from './simulated/display';

export const useKeyboardHeight: typeof Phone.useKeyboardHeight = () =>
  useSyncExternalStore(simulatedDisplay.subscribe, () => simulatedDisplay.get().keyboardHeight);

export const useKeyboardShown: typeof Phone.useKeyboardShown = () => useKeyboardHeight() > 0;

export function AboveKeyboard({ style, children }: Parameters<typeof Phone.AboveKeyboard>[0]) {
  const paddingBottom = useKeyboardHeight();
  // Coming last, the padding replaces the style's own paddingBottom, even with 0.
  return <View style={[StyleSheet.flatten(style), { paddingBottom }]}>{children}</View>;
}
