/*
 * Runs a manual update check or brings up the APK offer, and keeps the sentence to show for it.
 * Both actions go through one wrapper, which ignores a press while another is under way and turns
 * outcome and failure alike into text.
 */
import { useRef, useState } from 'react';
import { plainError } from '@/domain';
import { haptics } from '@/platform/haptics';
import type { AndroidUpdates } from '../updateContext';

export const FINISH_CALL_FIRST = 'Finish your call before updating.';

/**
 * 'next-launch' is ruled out first, because it is truthy too but has no version code.
 */
function outcomeOf(answer: Awaited<ReturnType<AndroidUpdates['checkNow']>>): string {
  if (answer === 'next-launch')
    return 'Update downloaded. It installs the next time Zandle starts.';
  return answer ? `Build ${answer.versionCode} is available.` : "You're up to date.";
}

/** Looks for an update by hand, one look at a time. */
export function useManualUpdate(updates: AndroidUpdates | null) {
  const [shown, show] = useState({ checking: false, message: '' });
  // A ref, because two presses before the next render would both still read the old `checking`.
  const busy = useRef(false);

  const asking = (ask: (from: AndroidUpdates) => Promise<string>) => async () => {
    if (!updates || busy.current) return;
    busy.current = true;
    show({ checking: true, message: '' });
    // An `ask` must turn its own failure into a sentence; if it rejected, `busy` would stay set
    // and block later presses.
    const message = await ask(updates);
    busy.current = false;
    show({ checking: false, message });
  };

  return {
    ...shown,
    check: asking(async ({ checkNow }) => {
      try {
        const outcome = outcomeOf(await checkNow());
        haptics.confirm();
        return outcome;
      } catch (failure) {
        haptics.reject();
        return plainError(failure, "Couldn't check for updates. Try again in a moment.");
      }
    }),
    download: asking(({ showApkUpdate }) =>
      showApkUpdate().then(outcomeOf, (failure) =>
        plainError(failure, 'Could not check for updates. Try again.'),
      ),
    ),
  };
}
