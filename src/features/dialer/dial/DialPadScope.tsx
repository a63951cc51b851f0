/*
 * Gives everything inside one pad the same dial actions and the same record of the last attempted
 * text. An attempt writes that text to a small store, and the parts of the pad read it through the
 * context to decide whether an error belongs to what is typed now. The scope is built once for its
 * dependencies, so it stays the same object while the pad redraws.
 */
import { createContext, useContext, useMemo, type PropsWithChildren } from 'react';
import { createStore, useLatest, useStillShown, type ReadableStore } from '@/state';
import { useComposeDrafts, useVizezStore, useWorkspaceActions } from '@/workspace';
import { dialActions, type DialActions } from './dialActions';

type PadScope = {
  /** The text of this pad's last call attempt: a form error is shown for that text alone. */
  attempted: ReadableStore<string | undefined>;
  actions: DialActions;
};

const PadScopeContext = createContext<PadScope | null>(null);

/** Around one pad. `onPlaced` hears that a call was placed from it. */
export function DialPadScope({ onPlaced, children }: PropsWithChildren<{ onPlaced?: () => void }>) {
  const drafts = useComposeDrafts();
  const workspace = useWorkspaceActions();
  const vizez = useVizezStore();
  // Holds the newest callback in a ref. With `onPlaced` itself as a dependency, an inline function
  // would rebuild the scope on each render and lose the attempted text.
  const placed = useLatest(onPlaced);
  const stillShown = useStillShown();
  const scope = useMemo((): PadScope => {
    const attempted = createStore<string | undefined>(undefined);
    const actions = dialActions({
      drafts,
      workspace,
      vizez,
      onAttempt: attempted.set,
      // Placing a call takes time, and the pad may be gone by the time it succeeds. The callback
      // is then left out, so that it can't act on a screen the owner has moved on from.
      onPlaced: () => stillShown() && placed.current?.(),
    });
    return { attempted, actions };
  }, [drafts, workspace, vizez, placed, stillShown]);
  return <PadScopeContext value={scope}>{children}</PadScopeContext>;
}

export function usePadScope(): PadScope {
  const scope = useContext(PadScopeContext);
  if (!scope) throw new Error('DialPadScope is required');
  return scope;
}

export const useDialActions = (): DialActions => usePadScope().actions;
