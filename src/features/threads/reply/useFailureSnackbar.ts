import { useEffect, useRef } from 'react';
import { showOwnedSnackbar, showSnackbar } from '@/ui';
import type { SendFailure } from '../useSentTextDelivery';

/** Tells of a failed reply. "Try again" is offered only while its conversation is the one shown. */
export function useFailureSnackbar(shownKey: string) {
  const shown = useRef<{ key: string; withdraw?(): void }>(undefined);
  useEffect(() => {
    const visit: typeof shown.current = { key: shownKey };
    shown.current = visit;
    return () => {
      visit.withdraw?.();
      shown.current = undefined;
    };
  }, [shownKey]);

  return {
    withdraw: () => shown.current?.withdraw?.(),
    report(key: string, { message, elsewhere, claimed }: SendFailure, tryAgain: () => void) {
      if (shown.current?.key !== key) return showSnackbar({ message: elsewhere });
      // The guard speaks of that.
      if (claimed) return;
      const action = { label: 'Try again', onPress: tryAgain };
      shown.current.withdraw = showOwnedSnackbar({ message, action });
    },
  };
}
