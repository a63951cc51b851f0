/*
 * Renders a router stack whose screen options come from the shell's hook.
 */
import { Stack } from 'expo-router';
import { useStackScreenOptions } from '@/shell/stacks';

export function OnboardingStack() {
  return <Stack screenOptions={useStackScreenOptions()} />;
}
