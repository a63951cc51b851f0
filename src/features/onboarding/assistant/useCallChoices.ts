import { useEffect, useRef, useState } from 'react';
import { callerNameReviewed, type CallRecordingSettings } from '@/domain';
import { setNameForCallers } from '@/features/settings';
import { haptics } from '@/platform/haptics';
import { useOneAtATime, useStillShown } from '@/state';
import { showOwnedSnackbar } from '@/ui';
import { useVizezActions, useVizezStore, type VizezModel } from '@/workspace';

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

/** The name and the recording choice, which stay on the page until they are saved together. */
export function useCallChoices(onSaved: () => void) {
  const phone = useVizezStore();
  const { completeRecordingSetup, updateOwnerAvailability } = useVizezActions();
  const [choices, setChoices] = useState(() => firstChoices(phone.get()));
  const { busy: saving, run } = useOneAtATime();
  const stillShown = useStillShown();
  // Its "Try again" would save the failed attempt's choices over newer ones.
  const dismissFailure = useRef<() => void>(undefined);
  useEffect(() => () => dismissFailure.current?.(), []);

  function save(): Promise<void> {
    const { name, ...recording } = choices;
    const availability = phone.get().ownerAvailability;
    const storedName = availability.nameForCallers ?? '';
    // An empty name is a choice too, and has to be made once.
    const nameDue = name.trim() !== storedName.trim() || !callerNameReviewed(availability);

    async function attempt() {
      dismissFailure.current?.();
      const outcomes = await run(() =>
        Promise.allSettled([
          completeRecordingSetup(recording),
          nameDue && updateOwnerAvailability(setNameForCallers(name.trim(), storedName)),
        ]),
      );
      if (!outcomes || !stillShown()) return;
      if (outcomes.some(({ status }) => status === 'rejected')) {
        haptics.reject();
        dismissFailure.current = showOwnedSnackbar({
          message: "Couldn't save your choices.",
          action: { label: 'Try again', onPress: () => void attempt() },
        });
        return;
      }
      haptics.confirm();
      onSaved();
    }
    return attempt();
  }

  return {
    choices,
    change: (changed: Partial<CallChoices>) => setChoices((held) => ({ ...held, ...changed })),
    saving,
    save,
  };
}
