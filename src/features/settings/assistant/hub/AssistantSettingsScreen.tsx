import { Redirect } from 'expo-router';

export function AssistantSettingsScreen() {
  return <Redirect href="/assistant" />;
}
