/*
 * Holds the state of updates for the app and lays the update card over it when there is news and
 * no call in the way. Whether a call is on comes from two sides: from useCallSafety, and from
 * AndroidUpdateCallGuard further down, which reports through CallGuardContext.
 */
import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { onForeground } from '@/platform/foreground';
import { overTheAir } from '@/platform/overTheAir';
import { UpdateCard } from './apk/UpdateCard';
import { useAndroidApkDownload } from './apk/useAndroidApkDownload';
import { useApkOffer } from './apk/useApkOffer';
import { applyEasUpdate } from './applyEasUpdate';
import {
  AndroidUpdateContext,
  type AndroidUpdates,
  CallGuardContext,
  checksUpdates,
  directDownload,
} from './updateContext';
import { useCallSafety } from './useCallSafety';

/** Keeps an installation current, before sign-in too, and never during a call. */
export function AndroidUpdateProvider({ children }: { children: ReactNode }) {
  const { installation, offer, restoring, forceCheck } = useApkOffer();
  const easUpdates = overTheAir.isEnabled();
  const takesUpdates = checksUpdates({ installation, easUpdates });
  const { voiceSafe, voiceBusy } = useCallSafety(takesUpdates);
  const [guardedCall, setGuardedCall] = useState(false);
  const callSafe = voiceSafe && !guardedCall;
  // Kept here: the card goes during a call and behind the folder picker, and the download must not.
  const download = useAndroidApkDownload(offer, voiceBusy || guardedCall);

  // Holds the build that was put off and not a mere flag: with 41 put off, an offer of 41 stays
  // hidden, but 42 is shown. Returning to the foreground clears it.
  const [deferred, defer] = useState<number | null>(null);
  useEffect(() => onForeground(() => defer(null)), []);

  const updates = useMemo<AndroidUpdates>(
    () => ({
      installation,
      easUpdates,
      callSafe,
      async checkNow() {
        // A new APK is looked for only when there is no update over the air.
        const answer = await applyEasUpdate();
        return answer === 'none' ? forceCheck() : answer;
      },
      showApkUpdate() {
        // Without this, a release that was put off would be found again and its card still not
        // shown.
        defer(null);
        return forceCheck();
      },
    }),
    [installation, easUpdates, callSafe, forceCheck],
  );

  // With no offer yet, the card can still stand while restoring, and then shows only that it is
  // checking.
  const hasNews = offer ? offer.versionCode !== deferred : restoring && directDownload(updates);
  return (
    <AndroidUpdateContext value={updates}>
      <CallGuardContext value={takesUpdates ? setGuardedCall : null}>{children}</CallGuardContext>
      {hasNews && callSafe && (
        <UpdateCard
          offer={offer}
          download={download}
          onDefer={() => defer(offer?.versionCode ?? null)}
        />
      )}
    </AndroidUpdateContext>
  );
}
