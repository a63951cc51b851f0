import { useEffect, useMemo, useState } from 'react';
import { readCellSettings } from '@/data';
import type { RedirectedNumber } from '@/domain';
import { mayForwardTo } from '@/presentation';
import { personalOf, useVizezShallow } from '@/workspace';

/** What the member's own phones forward to the account shown. The others' stays with them. */
export function useOwnForwarding(): RedirectedNumber[] {
  const { lines, signInNumber, identity } = useVizezShallow((vizez) => ({
    lines: vizez.lines,
    signInNumber: personalOf(vizez).account.vizezNumber,
    identity: personalOf(vizez).workspaceIdentity,
  }));
  const cell = useSavedCell(identity);
  return useMemo(
    () => mayForwardTo(lines).filter(({ number }) => number === signInNumber || number === cell),
    [cell, lines, signInNumber],
  );
}

/** The cell that the member has verified, which needn't be the one they signed in with. */
function useSavedCell(identity: string): string | undefined {
  const [saved, setSaved] = useState<{ identity: string; number?: string }>();
  useEffect(() => {
    let shown = true;
    readCellSettings(identity)
      .then((status) => {
        const cell = status?.value.destination ?? status?.verifiedDestination;
        if (shown) setSaved({ identity, number: cell?.number });
      })
      .catch(() => {});
    return () => {
      shown = false;
    };
  }, [identity]);
  return saved?.identity === identity ? saved.number : undefined;
}
