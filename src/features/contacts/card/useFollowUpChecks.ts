import { useState } from 'react';
import type { CallFollowUp } from '@/domain';
import { haptics } from '@/platform/haptics';
import { createStore, useLatest, useLatestHandler, useStore } from '@/state';
import { offerRetry, showSnackbar, withdrawRetry } from '@/ui';
import type { VizezModel } from '@/workspace';
import type { CardFollowUp } from './contactCard';

/** Ticks follow-ups off. `checking` holds, by call, what is being saved. */
export function useFollowUpChecks(connected: boolean, onSave: VizezModel['saveCallFollowUp']) {
  const [saving] = useState(() => createStore<ReadonlyMap<string, boolean>>(new Map()));
  const latest = useLatest({ connected, onSave });

  async function save(followUp: CallFollowUp, done: boolean, revision: number): Promise<void> {
    const { callId, text } = followUp;
    if (!latest.current.connected || saving.get().has(callId)) return;
    const choice = `card-follow-up:${callId}`;
    withdrawRetry(choice);
    haptics.select();
    saving.set((now) => new Map(now).set(callId, done));
    try {
      await latest.current.onSave(callId, text, done ? 'done' : 'pending', revision);
      haptics.confirm();
      const undo = { label: 'Undo', onPress: () => void save(followUp, false, revision + 1) };
      if (done) showSnackbar({ message: 'Follow-up done.', action: undo });
    } catch {
      offerRetry("Couldn't save that.", () => void save(followUp, done, revision), choice);
    } finally {
      saving.set((now) => new Map([...now].filter(([id]) => id !== callId)));
    }
  }

  return {
    checking: useStore(saving),
    toggle: useLatestHandler(
      ({ followUp, done }: CardFollowUp) => void save(followUp, !done, followUp.revision),
    ),
  };
}
