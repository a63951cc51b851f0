/*
 * Opens the phone's own call card with a sample named by the route, where the build allows
 * previews, and otherwise goes to the inbox.
 */
import { Redirect, router, useLocalSearchParams } from 'expo-router';
import { useEffect } from 'react';
import { View } from 'react-native';
import { androidModule } from '@/native';
import { callUiPreviewEnabled } from '@/platform/buildSettings';
import { useTokens } from '@/ui';

export function CallSurfacePreview() {
  return callUiPreviewEnabled ? <NativeCardPreview /> : <Redirect href="/inbox" />;
}

/** Has the phone show its own call card with a sample, and gets out of the way. */
function NativeCardPreview() {
  const { surface = 'incoming', variant = null } = useLocalSearchParams<{
    surface?: string;
    variant?: string;
  }>();
  useEffect(() => {
    // Cleared on unmount or when the parameters change, so an answer that comes late can't pull
    // the user to the inbox from another screen.
    let shown = true;
    const leave = () => shown && router.replace('/inbox');
    // Without the native module this resolves with undefined. That, a success and a rejection all
    // lead to the inbox.
    Promise.resolve(androidModule()?.showCallSurfacePreview(surface, variant)).then(leave, leave);
    return () => void (shown = false);
  }, [surface, variant]);
  return <View style={{ flex: 1, backgroundColor: useTokens().colors.background }} />;
}
