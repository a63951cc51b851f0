/*
 * Toggles and clears the starred numbers through workspace actions, and gives a set for looking up
 * what is saved. Clearing offers an undo that holds the old list, and a later toggle takes that
 * offer back.
 */
import { useMemo } from 'react';
import {
  shortlistFull,
  shortlistLimit,
  type NumberDiscoveryResult,
  type NumberShortlistEntry,
} from '@/domain';
import { haptics } from '@/platform/haptics';
import { useLatestHandler } from '@/state';
import { offerUntilChosenAnew, showSnackbar, withdrawRetry } from '@/ui';
import { useWorkspaceActions } from '@/workspace';

const CLEARING = 'shortlist-clearing';

/** The numbers that are starred to be compared. Only one of the results can be starred. */
export function useShortlist(
  shortlist: NumberShortlistEntry[],
  results: readonly NumberDiscoveryResult[],
) {
  const { captureNumberDiscoveryActivation, toggleNumberShortlist, updateNumberDraft } =
    useWorkspaceActions();
  const saved: ReadonlySet<string> = useMemo(
    () => new Set(shortlist.map(({ number }) => number)),
    [shortlist],
  );

  const toggleShortlist = useLatestHandler((number: string) => {
    const result = results.find((one) => one.number === number);
    if (!result) return;
    // The limit stops additions only: from a full shortlist a saved number can still be removed.
    if (!saved.has(number) && saved.size >= shortlistLimit) {
      haptics.reject();
      showSnackbar({ message: shortlistFull });
      return;
    }
    haptics.toggle(!saved.has(number));
    // Undo writes back the whole list from before the clearing, which would overwrite this newer
    // choice.
    withdrawRetry(CLEARING);
    toggleNumberShortlist(result);
  });

  function clearShortlist() {
    if (shortlist.length === 0) return;
    // Taken before the list is emptied, so that undo can tell whether the same activation still
    // holds. If there is none, undo does nothing.
    const activation = captureNumberDiscoveryActivation();
    // The snackbar outlives the sheet: by then another account's shortlist may be the one shown.
    const undo = () => void (activation?.isCurrent() && updateNumberDraft({ shortlist }));
    haptics.select();
    updateNumberDraft({ shortlist: [] });
    const action = { label: 'Undo', onPress: undo };
    offerUntilChosenAnew(CLEARING, { message: 'Shortlist cleared.', action });
  }

  return { shortlist, saved, toggleShortlist, clearShortlist };
}
