import { useEffect, useRef } from 'react';
import { keepCellSettings } from '@/data';
import { nowAndOnForeground } from '@/platform/foreground';
import { useLatest } from '@/state';
import type { VizezSession } from '../session/useVizezSession';
import type { WorkspaceSyncView } from '../sync/workspaceSyncState';
import { cellService } from './cellService';

/**
 * Asks for the owner's cell until it was told once in a run: contacts are read in its country, also
 * those of an owner who has verified it on another device.
 */
export function useCellAtStart(
  { account }: Pick<VizezSession, 'account'>,
  { connected, workspaceIdentity }: WorkspaceSyncView,
): void {
  const asked = useRef(false);
  const cell = useLatest(account.verifiedCell);
  useEffect(() => {
    if (!connected) return undefined;
    return nowAndOnForeground(() => {
      if (asked.current) return;
      asked.current = true;
      const known = cell.current;
      cellService
        .status()
        .then(async (status) => {
          // Another cell may have been saved meanwhile.
          if (known === cell.current) await keepCellSettings(workspaceIdentity, status);
        })
        .catch(() => void (asked.current = false));
    });
  }, [cell, connected, workspaceIdentity]);
}
