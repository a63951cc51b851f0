import { useEffect } from 'react';
import type { NumberPurchaseCheck } from './numberPurchaseChecks';

export const orderInDoubtNotice =
  "We couldn't confirm this order. Check its status before trying again.";

/** Takes the notice back once every such order has become a line. */
export function useOrderInDoubtNotice(
  {
    personal,
    numberPurchaseChecks,
  }: { personal?: object; numberPurchaseChecks: readonly NumberPurchaseCheck[] },
  notice: string | null,
  setNotice: (notice: null) => void,
): void {
  // A shared account has no checks, so there nothing tells when the doubt is over.
  const settled = !personal && numberPurchaseChecks.length === 0;
  useEffect(() => {
    if (settled && notice === orderInDoubtNotice) setNotice(null);
  }, [notice, setNotice, settled]);
}
