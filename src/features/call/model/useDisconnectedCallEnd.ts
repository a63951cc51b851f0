/*
 * Offers a way to end a call through its id, with its pending state and last error, and offers
 * nothing when that call can't be ended this way.
 */
import { useState } from 'react';
import { failureMessage } from '@/domain';
import { callHasEnded } from '@/presentation';
import { useOneAtATime } from '@/state';

type Phone = {
  connected: boolean;
  logicalEndTarget?: { id: string } | null;
  endLogicalCall?: (callId: string) => Promise<void>;
};

export type DisconnectedCallEnd = { pending: boolean; error?: string; end(): Promise<void> };

export const END_NOT_CONFIRMED =
  'Could not confirm that the call ended. Check its status before trying again.';

/** The means to end a call that goes on although its audio has left this device. */
export function useDisconnectedCallEnd(
  call: { id: string; status: string },
  { connected, logicalEndTarget, endLogicalCall }: Phone,
  onFailure?: (sentence: string) => void,
): DisconnectedCallEnd | undefined {
  const { busy, run } = useOneAtATime();
  const [error, setError] = useState<string>();
  // All three must hold. A missing target has no id to match, so it gives false too.
  const endable = connected && !callHasEnded(call.status) && logicalEndTarget?.id === call.id;
  // Stands after the hooks, which React needs in the same order at each render.
  if (!endLogicalCall || !endable) return undefined;

  const end = () =>
    run(async () => {
      // The old error goes first, so a second try doesn't show why the first failed.
      setError(undefined);
      try {
        await endLogicalCall(call.id);
      } catch (failure) {
        const sentence = failureMessage(failure, END_NOT_CONFIRMED);
        onFailure?.(sentence);
        setError(sentence);
      }
    });
  return { pending: busy, error, end };
}
