import { useCallback } from 'react';
import { useWorkspaceActions } from '@/workspace';

/** Opens the transfer sheet on a transfer, or with null on a new one. */
export function useOpenTransfer(): (orderId: string | null) => void {
  const { open, setPortOrderId } = useWorkspaceActions();
  return useCallback(
    (orderId) => {
      setPortOrderId(orderId);
      open('port');
    },
    [open, setPortOrderId],
  );
}
