import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { onForeground } from '@/platform/foreground';
import { useSecondsLeft } from '@/presentation';
import { useStore } from '@/state';
import { useWorkspaceActions } from '../view-model/workspaceStore';
import { cellActions } from './cellActions';
import { canonicalCellNumber, createCellForm } from './cellForm';

export type CellNumber = ReturnType<typeof useCellNumber>;

const lateFailure =
  'The change to your cell number could not be confirmed. Open its page again to check it.';

/** The owner's cell as one screen sees and changes it. It is read anew whenever the owner returns. */
export function useCellNumber() {
  const { setNotice } = useWorkspaceActions();
  const [{ store, mount, ...actions }] = useState(() => {
    const form = createCellForm(() => setNotice(lateFailure));
    return { store: form.store, ...cellActions(form) };
  });
  const { refresh } = actions;
  useEffect(mount, [mount]);
  useFocusEffect(
    useCallback(() => {
      void refresh();
      return onForeground(() => void refresh());
    }, [refresh]),
  );

  const state = useStore(store);
  const { status, verification, number } = state;
  const expired = useSecondsLeft(verification?.expiresAt ?? 0) === 0;
  return {
    ...state,
    ...actions,
    selectedCellId: status?.value.destination?.id,
    retryWait: useSecondsLeft(verification?.retryAt ?? 0),
    canEnterCode:
      verification?.number === canonicalCellNumber(number) &&
      verification.verifiedAt === undefined &&
      !expired,
  };
}
