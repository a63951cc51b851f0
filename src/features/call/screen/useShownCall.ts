import { useEffect, useEffectEvent, useState } from 'react';
import { useDeviceId } from '@/api';
import type { SyncedCall } from '@/domain';
import { useAppAway } from '@/platform/foreground';
import { isHeardElsewhere } from '@/presentation';
import { useReducedMotion } from '@/ui';
import { subscribeVoiceState } from '@/voice';
import { useVizezState } from '@/workspace';
import type { CallView } from '../model/callView';
import { BEAT_MS, nextShownCall, type ShownCall } from './shownCall';

const LEAVE_MS = 350;

/** Follows the call on the screen through its end. `onBeatOver` gets a call that has played its beat. */
export function useShownCall(
  view: CallView | undefined,
  minimized: boolean,
  onBeatOver: (view: CallView) => void,
): ShownCall {
  const reducedMotion = useReducedMotion();
  const away = useAppAway();
  const [voiceFailure] = useState(createVoiceFailureWatch);
  useEffect(() => voiceFailure.watch(), [voiceFailure]);

  const [remembered, remember] = useState<ShownCall>({});
  const msSinceVoiceFailure = voiceFailure.msSince();
  const goesOnElsewhere = useGoesOnElsewhere((remembered.last ?? remembered.beat)?.view.call);
  const shown = nextShownCall(remembered, {
    view,
    minimized,
    reducedMotion,
    msSinceVoiceFailure,
    goesOnElsewhere,
    away,
  });
  if (shown !== remembered) remember(shown);

  const { beat } = shown;
  const finish = useEffectEvent(onBeatOver);
  useEffect(() => {
    if (!beat) return undefined;
    const next = () => {
      // A new call may have come in the very moment of the timer.
      const after = beat.leaving ? {} : { beat: { ...beat, leaving: true } };
      remember((now) => (now.beat === beat ? after : now));
      if (beat.leaving) finish(beat.view);
    };
    const leaveMs = reducedMotion ? 0 : LEAVE_MS;
    const timer = setTimeout(next, beat.leaving ? leaveMs : BEAT_MS);
    return () => clearTimeout(timer);
  }, [beat, reducedMotion]);

  return shown;
}

function useGoesOnElsewhere(last: SyncedCall | undefined): boolean {
  const deviceId = useDeviceId();
  return useVizezState(({ calls }) => {
    // While another account is shown, the call's record is known only as it was drawn last.
    const call = last && (calls.find(({ id }) => id === last.id) ?? last);
    return call !== undefined && isHeardElsewhere(call, deviceId);
  });
}

/** Kept outside the drawn state: it has to be known in the very drawing that misses the call. */
function createVoiceFailureWatch() {
  let failedAt = 0;
  return {
    msSince: () => Date.now() - failedAt,
    watch() {
      let before: string | undefined;
      return subscribeVoiceState(({ status }) => {
        if (status === 'failed' && before !== undefined && before !== status) failedAt = Date.now();
        before = status;
      });
    },
  };
}
