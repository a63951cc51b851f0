import { useEffect, useState } from 'react';
import { callerNameReviewed, type CallRecordingSettings } from '@/domain';
import { setNameForCallers } from '@/features/settings';
import { haptics } from '@/platform/haptics';
import { useLatest, useOneAtATime, useStillShown } from '@/state';
import { offerRetry, withdrawRetry } from '@/ui';
import {
  useErrorReport,
  useVizezActions,
  useVizezShallow,
  useVizezStore,
  type VizezModel,
} from '@/workspace';

export type CallChoices = Pick<CallRecordingSettings, 'mode' | 'audioRetention'> & { name: string };

function storedChoices({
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
  const stored = useVizezShallow(storedChoices);
  /** Only what was changed here since the last save: the rest may be changed elsewhere meanwhile. */
  const [changed, setChanged] = useState<Partial<CallChoices>>({});
  const latest = useLatest(changed);
  const { busy: saving, run } = useOneAtATime();
  const stillShown = useStillShown();
  // On the page itself a snackbar tells of it, and tries again.
  const reportLate = useErrorReport();
  useEffect(() => () => withdrawRetry(offer), []);

  /** A second try names the same stored name, so that it can't replace one set on another device. */
  async function save(shownName?: string): Promise<void> {
    withdrawRetry(offer);
    const sent = latest.current;
    const { name, ...recording } = { ...storedChoices(phone.get()), ...sent };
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
    setChanged({});
    haptics.confirm();
    return onSaved();
  }

  return {
    choices: { ...stored, ...changed },
    change(choice: Partial<CallChoices>): void {
      withdrawRetry(offer);
      setChanged((held) => ({ ...held, ...choice }));
    },
    saving,
    save: () => save(),
  };
}
