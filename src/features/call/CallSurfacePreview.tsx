/*
 * Redirects to the inbox when rendered and shows nothing of its own.
 */
import { Redirect } from 'expo-router';

export function CallSurfacePreview() {
  return <Redirect href="/inbox" />;
}
