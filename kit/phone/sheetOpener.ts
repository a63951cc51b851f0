import { router } from 'expo-router';
import { createRef } from 'react';
import type { View } from 'react-native';
import { moveReaderFocus } from '@/platform/readerFocus';

export const sheetOpener = createRef<View>();

/** Once the sheet has closed, the focus goes back to what opened it. */
export function returnFocusFromSheet(): void {
  if (sheetOpener.current && !router.canDismiss()) moveReaderFocus(sheetOpener.current);
}
