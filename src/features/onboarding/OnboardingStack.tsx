/*
 * Hosts the onboarding routes in a stack with shared screen options.
 */
import { Stack } from 'expo-router';
import { useStackScreenOptions } from '@/ui/stacks';

export function OnboardingStack() {
  return <Stack screenOptions={useStackScreenOptions()} />;
}
