/*
 * Gives a component the summary of the minimized call together with its actions, or undefined when
 * there is no call or it is not minimized. The phone's state passes through selectSummary, and a
 * new recovery message is also announced aloud. The module-wide announced value is shared by the
 * components that use the hook.
 */
import { useEffect, useMemo } from 'react';
import { announce } from '@/platform/announce';
import { deepEqual } from '@/state';
import {
  useVizezActions,
  useVizezState,
  useWorkspaceActions,
  useWorkspaceSelector,
  type VizezModel,
} from '@/workspace';
import { ongoingCallSummary, type OngoingCallActions } from './ongoingCallSummary';

/** Several banners may show one call, and together they say each message once. */
let announced: string | undefined;

/** The call on this device while it is minimized. */
export function useOngoingCall() {
  const minimized = useWorkspaceSelector((workspace) => workspace.callMinimized);
  // selectSummary builds a new object on each run, so a comparison by reference would see a change
  // every time.
  const ongoing = useVizezState(selectSummary, deepEqual);
  const summary = minimized ? ongoing : undefined;
  const actions = useOngoingCallActions();

  const message = summary?.recovery?.message;
  useEffect(() => {
    if (message && message !== announced) announce(message);
    // Also set when the trouble clears: "Lost", nothing, "Lost" is announced twice, while a second
    // banner with the same message stays silent.
    announced = message;
  }, [message]);

  return summary && { summary, actions };
}

function selectSummary({ activeCall, activeCallOwner, lines, historicalLines }: VizezModel) {
  if (!activeCall) return undefined;
  // The owner's line comes first, then a current line, and last a historical one with the call's
  // line id.
  const line =
    activeCallOwner?.line ??
    [...lines, ...historicalLines].find(({ id }) => id === activeCall.lineId);
  return ongoingCallSummary(activeCall, line, activeCallOwner);
}

function useOngoingCallActions(): OngoingCallActions {
  const phone = useVizezActions();
  const { setCallMinimized, tellFailure } = useWorkspaceActions();
  return useMemo(() => {
    const start = (action: () => Promise<void>) =>
      void action().catch((failure: unknown) =>
        tellFailure(failure, 'Something went wrong with the call.'),
      );
    return {
      expand: () => setCallMinimized(false),
      mute: () => start(phone.muteCall),
      end: () => start(phone.endCall),
      recover: (kind) =>
        start(kind === 'playback' ? phone.retryVoicePlayback : phone.retryVoiceMedia),
    };
  }, [phone, setCallMinimized, tellFailure]);
}
