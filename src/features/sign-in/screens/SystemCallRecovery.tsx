/*
 * Follows the voice state and shows an alert with a button for as long as that state names a held
 * call. A successful request only clears the try; the alert itself goes when the voice state names
 * no call any more.
 */
import { useEffect, useState } from 'react';
import { LiveView } from '@/platform/liveView';
import { Button, T, useTokens } from '@/ui';
import { keptSystemCallId } from '@/native';
import { retrySystemCallEnd, subscribeVoiceState } from '@/voice';

/**
 * With `failed` false the try is still running. One that succeeded is removed, not kept.
 */
type Try = { callId: string; failed: boolean };

/** Lets the owner end a call that the phone still holds after the app has let go of it. */
export function SystemCallRecovery() {
  const { space } = useTokens();
  const [callId, setCallId] = useState<string | null>(null);
  const [lastTry, setLastTry] = useState<Try>();
  useEffect(() => subscribeVoiceState((state) => setCallId(keptSystemCallId(state))), []);
  if (!callId) return null;

  // A try counts only for its own call: after call-1 has failed, call-2 starts without the message
  // and with the button enabled.
  const ofThisCall = lastTry?.callId === callId ? lastTry : undefined;
  const ending = ofThisCall?.failed === false;
  const endCall = async () => {
    const begun = { callId, failed: false };
    setLastTry(begun);
    // Compares the object itself, not the call id, so a late outcome can't overwrite a newer try,
    // even one for the same call.
    const settle = (outcome?: Try) => setLastTry((now) => (now === begun ? outcome : now));
    await retrySystemCallEnd(callId).then(
      () => settle(),
      () => settle({ callId, failed: true }),
    );
  };
  return (
    <LiveView
      role="alert"
      aria-live="assertive"
      style={{
        width: '100%',
        maxWidth: 384,
        alignSelf: 'center',
        alignItems: 'center',
        gap: space.md,
        padding: space.lg,
      }}
    >
      <T variant="bodyMedium" align="center">
        Android didn't end your last call. End it here.
      </T>
      {ofThisCall?.failed && (
        <T variant="bodyMedium" color="destructive" align="center">
          Couldn't end the call. Try again.
        </T>
      )}
      <Button
        secondary
        label={ending ? 'Ending the call…' : 'End call'}
        disabled={ending}
        onPress={() => void endCall()}
      />
    </LiveView>
  );
}
