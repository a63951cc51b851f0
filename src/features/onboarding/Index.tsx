/*
 * Sends whoever lands on this route straight to the inbox.
 */
import { Redirect } from 'expo-router';

export function Index() {
  return <Redirect href="/inbox" />;
}
