import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { onForeground } from '@/platform/foreground';
import { useSecondsLeft } from '@/presentation';
import { useStore } from '@/state';
import { cellActions } from './cellActions';
import { canonicalCellNumber, createCellForm } from './cellForm';

export type CellNumber = ReturnType<typeof useCellNumber>;

/** The owner's cell as one screen sees and changes it. It is read anew whenever the owner returns. */
export function useCellNumber() {
  const [{ store, mount, ...actions }] = useState(() => {
    const form = createCellForm();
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
