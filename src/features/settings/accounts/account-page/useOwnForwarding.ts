import { useMemo } from 'react';
import type { RedirectedNumber } from '@/domain';
import { mayForwardTo } from '@/presentation';
import { personalOf, useVizezShallow } from '@/workspace';

/** What the member's own phones forward to the account shown. The others' stays with them. */
export function useOwnForwarding(): RedirectedNumber[] {
  const { lines, vizezNumber, verifiedCell } = useVizezShallow((vizez) => {
    const { account } = personalOf(vizez);
    return { ...account, lines: vizez.lines };
  });
  return useMemo(
    () =>
      mayForwardTo(lines).filter(({ number }) => number === vizezNumber || number === verifiedCell),
    [lines, verifiedCell, vizezNumber],
  );
}
