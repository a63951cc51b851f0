/*
 * Finds a line by its id, former lines included, and works out its mark together with the line
 * account. An unknown id finds no line, and lineMark is then given undefined.
 */
import { useMemo } from 'react';
import { useLineAccount } from '@/features/lines';
import { lineMark, type LineMark } from '@/presentation';
import { selectAllLines, useVizezState } from '@/workspace';

/** A line that the account has or once had. */
export function useKnownLine(lineId: string | undefined) {
  return useVizezState((vizez) => selectAllLines(vizez).find(({ id }) => id === lineId));
}

export function useLineMark(lineId: string | undefined): LineMark | undefined {
  const line = useKnownLine(lineId);
  const account = useLineAccount();
  return useMemo(() => lineMark(line, account), [line, account]);
}
