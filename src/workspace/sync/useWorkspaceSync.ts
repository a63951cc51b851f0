/*
 * Keeps one store of workspace state for as long as the component is mounted and runs the effects
 * around it: hydration, the sync with the service once a committed source is current, the device's
 * copy, a deadline for history and a refresh during a live call. They share one context and the
 * setters bound to that store. Callers get the raw state beside a view and `visibleData`, and
 * those two stay at their empty values until `accountHydrated` is true.
 */
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { createStore, useStore, type ReadableStore } from '@/state';
import type { VoiceCallState } from '@/voice';
import type { PersonalSource } from '../session/usePersonalSource';
import type { VizezSession } from '../session/useVizezSession';
import { createConnectionRefs } from './connectionRefs';
import { forgetAccountReads } from './forgetAccountReads';
import { hydrateAccount } from './hydrateAccount';
import { needsLiveRefresh, startLiveCallRefresh } from './liveCallRefresh';
import { useDeviceCopy } from './saved-copy/useDeviceCopy';
import { startPersonalSync } from './startPersonalSync';
import type { SyncContext } from './syncContext';
import {
  createWorkspaceSetters,
  emptyWorkspace,
  hasHistory,
  initialWorkspaceState,
  RECONNECT_FIRST,
  type WorkspaceSetters,
  type WorkspaceState,
} from './workspaceState';
import { workspaceSyncView, type WorkspaceSyncState } from './workspaceSyncState';

const HISTORY_DEADLINE_MS = 5000;

type Parts = Pick<SyncContext, 'numbers' | 'screening'> & {
  session: VizezSession;
  source: PersonalSource;
  voice: Pick<VoiceCallState, 'tracker' | 'activeCall'>;
};

/** Holds the personal workspace: first as the device saved it, then in step with the service. */
export function useWorkspaceSync(parts: Parts): WorkspaceSyncState {
  const { session, source, voice } = parts;
  const { accountHydrated, serverAuthorized } = session;
  const { committed, isCurrent, feed } = source;
  const [store] = useState(() => createStore(initialWorkspaceState));
  const [setters] = useState(() => createWorkspaceSetters(store));
  const context = useSyncContext(parts, setters);
  const state = useStore(store);

  // The effect does nothing but hand back its cleanup, so the reads are forgotten at unmount only.
  useEffect(() => forgetAccountReads, []);
  useEffect(() => hydrateAccount(context), [context]);
  useEffect(() => {
    // A source that has been replaced since it was committed starts nothing.
    if (!committed || !isCurrent(committed)) return undefined;
    return startPersonalSync(context, committed, isCurrent);
  }, [committed, context, isCurrent]);
  useDeviceCopy(context, state, accountHydrated);

  // The first call or text to arrive turns this false and so clears the timer. The deadline alone
  // changes little: the view also wants `reachable === false` before it gives up.
  const awaitsHistory =
    accountHydrated && state.hydrationState !== 'fresh' && !hasHistory(state.data);
  useEffect(() => {
    if (!awaitsHistory) return undefined;
    const giveUp = () => setters.change({ historyDeadlineReached: true });
    const timer = setTimeout(giveUp, HISTORY_DEADLINE_MS);
    return () => clearTimeout(timer);
  }, [awaitsHistory, setters]);

  const call = accountHydrated ? voice.activeCall : null;
  // The id is the dependency, not the call, so a new object for the same call doesn't restart the
  // refresh. Empty means that there is nothing to follow.
  const followedCallId = call && needsLiveRefresh(call) ? call.id : '';
  useEffect(
    () => (followedCallId ? startLiveCallRefresh(feed.refresh) : undefined),
    [feed, followedCallId],
  );

  // Started without a network, the sync never begins and so never finds out.
  const reachable = state.reachable ?? (session.sessionUnavailable ? false : undefined);
  const shown = accountHydrated ? { ...state, reachable } : initialWorkspaceState;
  const view = workspaceSyncView(shown, {
    authorized: serverAuthorized,
    setSelectedLineId: setters.setSelectedLineId,
  });
  // The spread fields are not held back before hydration, and `reachable` among them lacks the
  // fallback that the view has.
  return {
    ...state,
    setters,
    view,
    visibleData: accountHydrated ? state.data : emptyWorkspace,
    connected: view.connected,
    requireConnection: useConnectionGuard(store, serverAuthorized && accountHydrated),
  };
}

function useSyncContext(parts: Parts, setters: WorkspaceSetters): SyncContext {
  const { session, source, voice, numbers, screening } = parts;
  // Another account gets a phone of its own, so what the first drawing gave holds for good.
  const [context] = useState(() => ({
    accountId: session.account.id,
    refs: createConnectionRefs(),
    setters,
    feed: source.feed,
    tracker: voice.tracker,
    session,
    numbers,
    screening,
  }));
  return context;
}

/** Answers for the moment it is called: a "Try again" may hold it long after it was drawn. */
function useConnectionGuard(store: ReadableStore<WorkspaceState>, admitted: boolean): () => void {
  const admittedNow = useRef(false);
  // A layout effect runs before the paint, so the ref already agrees with what is drawn. After
  // unmounting, a function still held somewhere refuses.
  useLayoutEffect(() => {
    admittedNow.current = admitted;
    return () => {
      admittedNow.current = false;
    };
  }, [admitted]);
  return useCallback(() => {
    // Read from the store at the call. An unknown `reachable` refuses too, and so does cached data
    // while the service is in reach.
    const { reachable, dataProvenance } = store.get();
    if (admittedNow.current && reachable && dataProvenance === 'network') return;
    throw new Error(RECONNECT_FIRST);
  }, [store]);
}
