import { useEffect } from 'react';
import { anyOrderInDoubt, type NumberPurchaseCheck } from './numberPurchaseChecks';

export const orderInDoubtNotice =
  "We couldn't confirm this order. Check its status before trying again.";

/** Takes the notice back once it is known what became of every such order. */
export function useOrderInDoubtNotice(
  { numberPurchaseChecks }: { numberPurchaseChecks: readonly NumberPurchaseCheck[] },
  notice: string | null,
  setNotice: (notice: null) => void,
): void {
  const settled = !anyOrderInDoubt(numberPurchaseChecks);
  useEffect(() => {
    if (settled && notice === orderInDoubtNotice) setNotice(null);
  }, [notice, setNotice, settled]);
}
