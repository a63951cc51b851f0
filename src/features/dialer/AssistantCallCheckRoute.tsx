/*
 * Redirects the check route to the assistant call page.
 */
import { Redirect } from 'expo-router';

export function AssistantCallCheckRoute() {
  return <Redirect href="/assistant-call" />;
}
