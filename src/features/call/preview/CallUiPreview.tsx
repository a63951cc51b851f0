/*
 * Hands the link's parameters to the sample call screen and goes to the inbox when it closes, or
 * at once where the build has no previews.
 */
import { Redirect, router, Stack, useLocalSearchParams } from 'expo-router';
import { callUiPreviewEnabled } from '@/platform/buildSettings';
import { CallPreview, type PreviewParameters } from './CallPreview';

export function CallUiPreview() {
  const route = useLocalSearchParams<PreviewParameters>();
  if (!callUiPreviewEnabled) return <Redirect href="/inbox" />;
  return (
    <>
      <Stack.Screen options={{ headerShown: false, title: 'Call preview' }} />
      <CallPreview {...route} onClose={() => router.replace('/inbox')} />
    </>
  );
}
