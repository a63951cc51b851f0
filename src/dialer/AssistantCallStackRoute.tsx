export { Slot as AssistantCallStackRoute } from 'expo-router';

/**
 * In Expo Router settings, the anchor is the route kept beneath a deep-linked one.
 */
export const assistantCallSettings = { anchor: 'index' };
