/** The group keeps no stack: its page is a sheet over the screen that opened it. */
export { Slot as AssistantCallStackRoute } from 'expo-router';
