/*
 * Stacks a section's pages, without the navigator's own header.
 */
import { Stack } from 'expo-router';

export function SectionStack() {
  return <Stack screenOptions={{ headerShown: false }} />;
}
