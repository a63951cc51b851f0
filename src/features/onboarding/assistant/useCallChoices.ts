import { useEffect, useState } from 'react';
import { callerNameReviewed, type CallRecordingSettings } from '@/domain';
import { setNameForCallers } from '@/features/settings';
import { haptics } from '@/platform/haptics';
import { useLatest, useOneAtATime, useStillShown } from '@/state';
import { offerRetry, withdrawRetry } from '@/ui';
import { useErrorReport, useVizezActions, useVizezStore, type VizezModel } from '@/workspace';

export type CallChoices = Pick<CallRecordingSettings, 'mode' | 'audioRetention'> & { name: string };

function firstChoices({
  ownerAvailability,
  callRecording,
  callRecordingSaved,
}: VizezModel): CallChoices {
  return {
    name: ownerAvailability.nameForCallers ?? '',
    mode: callRecording.mode,
    audioRetention: callRecordingSaved ? callRecording.audioRetention : 'after-review',
  };
}

const offer = 'setup-calls';
const notSaved = "Couldn't save your choices.";

/** The name and the recording choice, which stay on the page until they are saved together. */
export function useCallChoices(onSaved: () => void) {
  const phone = useVizezStore();
  const { completeRecordingSetup, updateOwnerAvailability } = useVizezActions();
  const [choices, setChoices] = useState(() => firstChoices(phone.get()));
  const latest = useLatest(choices);
  const { busy: saving, run } = useOneAtATime();
  const stillShown = useStillShown();
  // On the page itself a snackbar tells of it, and tries again.
  const reportLate = useErrorReport();
  useEffect(() => () => withdrawRetry(offer), []);

  /** A second try names the same stored name, so that it can't replace one set on another device. */
  async function save(shownName?: string): Promise<void> {
    withdrawRetry(offer);
    const sent = latest.current;
    const { name, ...recording } = sent;
    const availability = phone.get().ownerAvailability;
    const storedName = shownName ?? availability.nameForCallers ?? '';
    // An empty name is a choice too, and has to be made once.
    const nameDue = name.trim() !== storedName.trim() || !callerNameReviewed(availability);

    const outcomes = await run(() =>
      Promise.allSettled([
        completeRecordingSetup(recording),
        nameDue && updateOwnerAvailability(setNameForCallers(name.trim(), storedName)),
      ]),
    );
    if (!outcomes) return undefined;
    const failed = outcomes.some(({ status }) => status === 'rejected');
    if (!stillShown()) return failed ? reportLate(notSaved) : undefined;
    if (failed) return offerRetry(notSaved, () => void save(storedName), offer);
    // The page may have been changed during the save, and has to be true when it is left.
    if (latest.current !== sent) return save();
    haptics.confirm();
    return onSaved();
  }

  return {
    choices,
    change(changed: Partial<CallChoices>): void {
      withdrawRetry(offer);
      setChoices((held) => ({ ...held, ...changed }));
    },
    saving,
    save: () => save(),
  };
}
