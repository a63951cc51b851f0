import { router, Slot, useFocusEffect } from 'expo-router';
import { useCallback } from 'react';

/** The group keeps no stack: its page is a sheet over the screen that opened it. */
export function AssistantCallStack() {
  return <Slot />;
}

export const assistantCallSettings = { anchor: 'index' };

/**
 * The check page is a step of the sheet, and can't be entered by itself. It goes back to the sheet,
 * which the group has put beneath it: a redirect would put a second one on top.
 */
export function AssistantCallCheck() {
  useFocusEffect(useCallback(() => router.dismissTo('/assistant-call'), []));
  return null;
}
