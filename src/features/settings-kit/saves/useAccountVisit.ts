import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef } from 'react';
import { useSharedWorkspaces } from '@/data';
import { useLatest, useLatestHandler } from '@/state';
import { offersEnded } from '@/ui/snackbars/snackbarQueue';
import { finishSettingSaves, useVizezState } from '@/workspace';

/**
 * Shows another account for as long as the owner is on the pages that this screen opens, and the
 * first one again when they are back. No account is switched during a call.
 */
export function useAccountVisit() {
  const { directory, selected, select } = useSharedWorkspaces();
  const onCall = useVizezState((vizez) => Boolean(vizez.activeCall));
  const now = useLatest({ shownId: selected.id, onCall });
  const pending = useRef<{ from: string; to: string }>(undefined);
  /** Aborted while this screen is not the one in front. */
  const away = useRef(new AbortController());

  const end = useLatestHandler(async () => {
    const visit = pending.current;
    if (!visit) return;
    // Leaving the account would skip the saves that its page has begun, and take back its "Undo".
    await finishSettingSaves();
    while (await offersEnded(away.current.signal)) await finishSettingSaves();
    if (pending.current !== visit) return;
    pending.current = undefined;
    const { shownId, onCall: busy } = now.current;
    if (!busy && shownId === visit.to && visit.from !== visit.to) select(visit.from, 'visit');
  });
  useFocusEffect(
    useCallback(() => {
      away.current = new AbortController();
      void end();
      return () => away.current.abort();
    }, [end]),
  );
  useEffect(() => () => void end(), [end]);

  const canVisit = (id: string) => id === selected.id || !onCall;
  return {
    personalId: directory.workspaces.find(({ kind }) => kind === 'personal')?.id ?? selected.id,
    canVisit,
    /** True when that account is shown now, or is about to be. */
    visit(id: string): boolean {
      if (!canVisit(id)) return false;
      // A new record also for the account shown: it calls off an ending that still waits for saves.
      pending.current = { from: pending.current?.from ?? selected.id, to: id };
      if (id !== selected.id) select(id, 'visit');
      return true;
    },
  };
}
