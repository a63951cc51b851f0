import { Redirect, Slot } from 'expo-router';

/** The group keeps no stack: its page is a sheet over the screen that opened it. */
export function AssistantCallStack() {
  return <Slot />;
}

export const assistantCallSettings = { anchor: 'index' };

/** The check page is a step of the sheet, and can't be entered by itself. */
export function AssistantCallCheck() {
  return <Redirect href="/assistant-call" />;
}
