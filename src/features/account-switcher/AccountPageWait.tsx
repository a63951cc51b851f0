/*
 * Shows skeleton rows while an account's page loads, and an error with a retry button once loading
 * has failed.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { EmptyState, SkeletonRows, type SkeletonRowsProps, useTokens } from '@/ui';

type AccountPageWaitProps = {
  name: string;
  error: string | undefined;
  retry: () => Promise<unknown>;
  skeleton: SkeletonRowsProps;
};

/** Stands in for a page of a shared account that hasn't been read yet, or couldn't be. */
export function AccountPageWait({ name, error, retry, skeleton }: AccountPageWaitProps) {
  const { space } = useTokens();
  const [retrying, setRetrying] = useState(false);
  // During a retry the `error` prop may still hold the old failure, so `retrying` hides it.
  if (!error || retrying) {
    return (
      <View style={{ paddingTop: space.sm }}>
        <SkeletonRows {...skeleton} />
      </View>
    );
  }
  function tryAgain() {
    setRetrying(true);
    // Runs after success and failure alike; if `error` is still set then, the error and its button
    // come back.
    void retry().finally(() => setRetrying(false));
  }
  return (
    <EmptyState
      glyph={/offline/i.test(error) ? 'wifi_off' : 'error'}
      title={`Couldn't load ${name}`}
      detail={error.startsWith("Couldn't load") ? undefined : error}
      action={{ label: 'Try again', onPress: tryAgain }}
    />
  );
}
