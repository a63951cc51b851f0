import { useCallback, useEffect, useReducer, useRef } from 'react';
import { noteOwnersDoing } from '@/platform/secondTap';

/**
 * Keeps what was chosen in a sheet until the sheet has gone: a text field that the action opens
 * gets no keyboard while the sheet still has it. Where the sheet stays open, or is taken away
 * without hiding, the action runs then.
 */
export function useActOnceHidden(shown: boolean) {
  const chosen = useRef<() => void>(undefined);
  const [choices, countChoice] = useReducer((count: number) => count + 1, 0);
  const act = useCallback(() => {
    const action = chosen.current;
    chosen.current = undefined;
    if (!action) return;
    // Their press was a moment ago: the sheet has gone since.
    noteOwnersDoing();
    action();
  }, []);
  const choose = (action: () => void) => {
    // A second press in the same moment is none.
    chosen.current ??= action;
    countChoice();
  };
  useEffect(() => {
    if (shown) act();
  }, [act, choices, shown]);
  useEffect(() => act, [act]);
  return { choose, act };
}
