import { useState } from 'react';
import { failureStatus } from '@/api';
import { failureMessage, type CallFollowUp } from '@/domain';
import { haptics } from '@/platform/haptics';
import { useOneAtATime } from '@/state';
import { offerRetry, withdrawRetry } from '@/ui';
import type { SettingSaveScope, VizezModel } from '@/workspace';

export type SaveFollowUp = VizezModel['saveCallFollowUp'];

/** There is no message when the save was left out because another was running. */
export type FollowUpSaveResult =
  | { ok: true }
  /** `changed`: it was refused for what another device has saved. */
  | { ok: false; message: string | null; changed?: boolean };

/** Names a call's follow-up to `offerRetry`. */
export const followUpChoice = (callId: string) => `follow-up:${callId}`;

/** Saves over the revision that is shown, one save at a time. */
export function useFollowUpSave(
  callId: string,
  followUp: Pick<CallFollowUp, 'revision'> | undefined,
  onSave: SaveFollowUp,
) {
  const { busy, run } = useOneAtATime();
  const [error, setError] = useState('');

  async function save(text: string, status: CallFollowUp['status']): Promise<FollowUpSaveResult> {
    try {
      const saved = await run(async () => {
        setError('');
        withdrawRetry(followUpChoice(callId));
        await onSave(callId, text, status, followUp?.revision ?? 0);
        return true;
      });
      return saved ? { ok: true } : { ok: false, message: null };
    } catch (failure) {
      const message = failureMessage(failure, 'Could not save the follow-up.');
      setError(message);
      const changed = failureStatus(failure) === 409;
      return { ok: false, message, ...(changed && { changed }) };
    }
  }

  return { busy, error, setError, save };
}

export function settleFollowUpSave(
  { callId, account }: { callId: string; account: SettingSaveScope },
  result: FollowUpSaveResult,
  retry: () => void,
  onDone?: () => void,
): void {
  if (result.ok) {
    haptics.confirm();
    onDone?.();
  } else if (result.message) {
    offerRetry(result.message, retry, followUpChoice(callId), { account });
  }
}
