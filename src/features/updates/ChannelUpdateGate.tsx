import { type ReactNode, useState, useSyncExternalStore } from 'react';
import { channelUpdateState, request, retryChannelReads } from '@/api';
import { Button, T, useTokens } from '@/ui';
import { BlockingLayer } from './BlockingLayer';
import { useCallSafety } from './useCallSafety';

/** Covers the app, but never a call, while the service holds records that this version can't read. */
export function ChannelUpdateGate({ children }: { children: ReactNode }) {
  const state = useSyncExternalStore(channelUpdateState.subscribe, channelUpdateState.getSnapshot);
  const required = state === 'updateRequired';
  // The calls among the records may be out of date by now, so only the device is asked.
  const { voiceSafe } = useCallSafety(required);
  return (
    <>
      {children}
      {required && voiceSafe && <RequiredChannelUpdate />}
    </>
  );
}

export function RequiredChannelUpdate() {
  const { colors } = useTokens();
  const [checking, setChecking] = useState(false);
  const check = async () => {
    setChecking(true);
    await retryChannelReads(request);
    setChecking(false);
  };
  return (
    <BlockingLayer label="Update Zandle" ground={colors.background}>
      <T variant="headlineLarge" role="heading">
        Update Zandle
      </T>
      <T>This version of Zandle can’t open the channels in your account. Your messages are safe.</T>
      <T color="labelSecondary">Install the latest version of Zandle, then reopen the app.</T>
      <Button
        fill
        size="m"
        label={checking ? 'Checking…' : 'Check again'}
        disabled={checking}
        onPress={check}
      />
    </BlockingLayer>
  );
}
