/*
 * Saves the ticks of a card's follow-ups, one save at a time for each call. A tick is entered in
 * `saving`, sent with the revision it builds on, and taken out again whatever the outcome. Success
 * offers Undo for a tick set to done; failure offers a retry. Both go through `save` again and
 * read the state of that moment.
 */
import { useState } from 'react';
import type { CallFollowUp } from '@/domain';
import { haptics } from '@/platform/haptics';
import { createStore, useLatest, useLatestHandler, useStore } from '@/state';
import { offerRetry, offerUntilChosenAnew, withdrawRetry } from '@/ui';
import { useSettingSaveScope, type VizezModel } from '@/workspace';
import type { CardFollowUp } from './contactCard';

type Phone = { connected: boolean; followUps: readonly CallFollowUp[] };

/** Ticks follow-ups off. `checking` holds, by call, what is being saved. */
export function useFollowUpChecks(phone: Phone, onSave: VizezModel['saveCallFollowUp']) {
  // A store can be read at once, so a second tap is turned away even before the next render.
  const [saving] = useState(() => createStore<ReadonlyMap<string, boolean>>(new Map()));
  const latest = useLatest({ ...phone, onSave, account: useSettingSaveScope() });

  /** `savedRevision` is that of a save which may not have been read yet. */
  async function save(callId: string, done: boolean, savedRevision = 0): Promise<void> {
    const { connected, followUps, account } = latest.current;
    // At a second try, the newest: another device may have changed it.
    const followUp = followUps.find((one) => one.callId === callId);
    if (!connected || !followUp || saving.get().has(callId)) return;
    // After a save at revision 4, Undo passes 5. If the list still has 4, the larger number is
    // sent; if another device has got to 6, 6 is.
    const revision = Math.max(followUp.revision, savedRevision);
    const choice = `card-follow-up:${callId}`;
    withdrawRetry(choice);
    haptics.select();
    saving.set((now) => new Map(now).set(callId, done));
    try {
      await latest.current.onSave(callId, followUp.text, done ? 'done' : 'pending', revision);
      haptics.confirm();
      const takeBack = () => void save(callId, false, revision + 1);
      const undo = { label: 'Undo', onPress: takeBack, account };
      if (done) offerUntilChosenAnew(choice, { message: 'Follow-up done.', action: undo });
    } catch {
      const tryAgain = () => void save(callId, done, savedRevision);
      offerRetry("Couldn't save that.", tryAgain, choice, { account });
    } finally {
      saving.set((now) => new Map([...now].filter(([id]) => id !== callId)));
    }
  }

  return {
    checking: useStore(saving),
    toggle: useLatestHandler(
      ({ followUp, done }: CardFollowUp) => void save(followUp.callId, !done),
    ),
  };
}
