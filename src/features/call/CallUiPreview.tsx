/*
 * Redirects to the inbox when rendered, without any content of its own.
 */
import { Redirect } from 'expo-router';

export function CallUiPreview() {
  return <Redirect href="/inbox" />;
}
