/*
 * Joins the phone model with the state that spans screens and returns one object for the views to
 * read and act through. State comes from a core created once per mounted view, drafts from a store
 * kept per account and workspace. On each render the actions are built from a context of both, and
 * directory callbacks are built on those actions. Effects then clear what has lost its meaning:
 * sheets after a change of account, call texts after a call, and offline texts after a
 * reconnection.
 */
import { usePathname } from 'expo-router';
import { useEffect, useMemo, useRef, useState } from 'react';
import { isSameContext, useSharedWorkspaces } from '@/data';
import { currentAppState, onAppStateChange } from '@/platform/foreground';
import { expandsCallOnForeground } from '@/presentation';
import { useStore } from '@/state';
import { withdrawRetry } from '@/ui';
import { activeVoiceCallKey, CALL_IN_THE_WAY, UNCONFIRMED_CALL_END_MESSAGE } from '@/voice';
import type { ComposeDrafts } from '../compose/composeDrafts';
import { composeDraftsOf } from '../compose/keptComposeDrafts';
import type { CallReviewScope } from '../calls/callerContactReviewSessions';
import { useWorkspaceDirectory } from '../directory';
import {
  anyOrderInDoubt,
  useNumberConfirmationBusy,
  useNumberDiscoveryController,
  useOrderInDoubtNotice,
} from '../numbers';
import { selectActiveLine } from '../phone/phoneSelectors';
import type { VizezModel } from '../phone/vizezModel';
import { callingActions } from './callingActions';
import { directoryCallbacks } from './directoryCallbacks';
import { navigationActions } from './navigationActions';
import { onceOnline, onOfflineOver } from './onceOnline';
import { noticeBar, setupModals } from './overlays';
import { lineSelectorOf, sheetActions } from './sheetActions';
import { sheetTitleOf, type WorkspaceSheet } from './sheets';
import { usePlacedCallNotice } from './usePlacedCallNotice';
import {
  createWorkspaceCore,
  type ViewContext,
  type WorkspaceCore,
  type WorkspaceNavigationBridge,
} from './viewState';

/** The phone, and around it what spans the screens: sheets, drafts, notices and navigation. */
export type WorkspaceViewModel = ReturnType<typeof useWorkspaceViewModel>;

export function useWorkspaceViewModel(vizez: VizezModel, bridge: WorkspaceNavigationBridge) {
  // The function itself is passed, so React runs it on the first render only. Calling it here
  // would build an unused core on every render.
  const [core] = useState(createWorkspaceCore);
  // These are kept outside the core, which is why a draft outlasts the view that wrote it.
  const drafts = composeDraftsOf(vizez.account.id, useSharedWorkspaces().selected.id);
  // The two named fields are taken out so that the spread below does not hand them on. Views get
  // `callMinimized` in place of the raw key.
  const { minimizedCallKey, startingContactCall, ...state } = useStore(core.state);
  const path = usePathname();
  // Work that ends after a wait reads the path from this ref, as the `path` in its own context is
  // that of an older render.
  useEffect(() => void (core.shownPath.current = path), [core, path]);
  const numberSearch = useNumberDiscoveryController(vizez, core.setters.setFormError);
  const { busy: confirmingNumber, ...confirmation } = useNumberConfirmationBusy();
  const context = { ...core, drafts, vizez, bridge, path, numberSearch, confirmingNumber };

  // The actions come first, because the directory callbacks are made from them.
  const actions = workspaceActions(context);
  const directory = useWorkspaceDirectory({
    vizez,
    importing: state.importing,
    actions: directoryCallbacks(context, actions),
  });

  const reviewScope = useReviewScope(vizez, core);
  useContextReset(reviewScope.contextKey, drafts, core);
  useEffect(() => expandCallOnReturn(core), [core]);
  useEffect(() => dropOfflineTexts(core), [core]);
  useOrderInDoubtNotice(vizez, state.notice, core.setters.setNotice);
  useCallInTheWay(Boolean(vizez.activeCall || vizez.systemCallCleanup), core);
  usePlacedCallNotice(vizez.calls, state.notice, core.setters.setNotice);

  const { calls, contacts, lines, activeCall } = vizez;
  // A sheet that lies over a routed one wins: with `message` over `assistant`, title and line
  // selector are those of the message.
  const shownSheet = state.sheet ?? state.sheetRoute;
  const selectedId = state.selectedContact?.id;
  const callKey = activeCall ? activeVoiceCallKey(activeCall) : null;
  const { store, ...draftActions } = drafts;
  // Order matters in this object, since a later entry replaces an earlier one of the same name.
  // `busy` must follow the state spread, and the actions come last so that theirs prevail.
  return {
    vizez,
    bridge,
    ...state,
    ...core.setters,
    scroll: core.scroll,
    sheetScroll: core.sheetScroll,
    openScreenForm: core.openScreenForm,
    tellFailure: core.tellFailure,
    drafts,
    ...draftActions,
    reviewWorkspaceIdentity: reviewScope.workspaceIdentity,
    reviewScope,
    reviewSessions: core.reviewSessions,
    ...numberSearch,
    ...confirmation,
    busy: state.busy || confirmingNumber,
    sheetTitle: sheetTitleOf(shownSheet),
    ...setupModals(vizez, path, shownSheet !== null || state.screenForm !== null),
    ...noticeBar(vizez, state.notice),
    activeLine: selectActiveLine(vizez),
    lineSelector: useMemo(() => lineSelectorOf(shownSheet, lines), [shownSheet, lines]),
    assistantCalls: useMemo(() => calls.filter((call) => call.assistant), [calls]),
    /** The selected contact as it is now. */
    detailContact: useMemo(
      () => (selectedId ? contacts.find(({ id }) => id === selectedId) : undefined),
      [contacts, selectedId],
    ),
    callMinimized: callKey !== null && callKey === minimizedCallKey,
    // Stores the key of the call and no mere flag, so a call with another key is not minimized.
    // Without a call the key is null, and `callMinimized` stays false.
    setCallMinimized: (minimized: boolean) =>
      core.change({ minimizedCallKey: minimized ? callKey : null }),
    ...directory,
    ...actions,
  };
}

function workspaceActions(context: ViewContext) {
  const { vizez, state, change } = context;
  const sheets = sheetActions(context);
  const navigation = navigationActions(context, sheets);
  return {
    ...sheets,
    ...navigation,
    /** While an order is in doubt no other number is on offer, only the page that tells of it. */
    open(sheet: WorkspaceSheet) {
      // Only the sheet for adding a number is held back; the others open even while an order is in
      // doubt.
      const barred = sheet === 'number' && anyOrderInDoubt(vizez.numberPurchaseChecks);
      if (barred) navigation.navigate('Numbers');
      else sheets.open(sheet);
    },
    ...callingActions(context, sheets),
    // The flag is cleared in `finally`, so a failed import does not leave the view importing. The
    // failure itself still reaches the caller.
    async importContacts() {
      change({ importing: true });
      await vizez.importContacts().finally(() => change({ importing: false }));
    },
    dismissNotice() {
      // A call's end notice goes alone: returning here leaves `state.notice` in place for a later
      // dismissal.
      if (vizez.endNotice) return vizez.dismissEndNotice();
      // What lies beneath a notice has not been seen yet.
      if (state.get().notice) vizez.clearError();
      else vizez.dismissError();
      change({ notice: null });
    },
  };
}

/** Names whose drafts and reviews are shown. It outlasts a reload of a shared account's overview. */
function useReviewScope(vizez: VizezModel, { reviewSessions }: WorkspaceCore): CallReviewScope {
  // The key is compared with `isSameContext` and not by equality, because it may change while the
  // account stays the same.
  const { reviewContextKey: contextKey } = useSharedWorkspaces();
  const { account, calls } = vizez;
  const workspaceIdentity = vizez.personal
    ? `${account.id}:${contextKey}`
    : vizez.workspaceIdentity;
  // The object is kept while its three parts are equal. A new one on each render would run the
  // effect below each time.
  const scope = useMemo(
    () => ({ accountId: account.id, workspaceIdentity, contextKey }),
    [account.id, workspaceIdentity, contextKey],
  );
  useEffect(() => {
    // Tells the sessions which calls still exist in this scope, again after each change of the
    // calls.
    reviewSessions.retainCalls(scope, { has: (id) => calls.some((call) => call.id === id) });
  }, [calls, reviewSessions, scope]);
  return scope;
}

/** What was begun in one account is not carried into another. */
function useContextReset(
  contextKey: string,
  drafts: ComposeDrafts,
  { change, sheetRoutes, lineBeforeMessage }: WorkspaceCore,
) {
  // Holds the context of the last effect run, which the next run compares with the new one.
  const shown = useRef({ contextKey, drafts });
  useEffect(() => {
    const before = shown.current;
    shown.current = { contextKey, drafts };
    // The ref has already moved on by now, so even a change that resets nothing becomes the basis
    // of the next comparison.
    if (isSameContext(before.contextKey, contextKey)) return;
    change({ sheet: null, selectedContact: null, notice: null, formError: null });
    sheetRoutes.close();
    // The line remembered for the time after a message belongs to the account that was left.
    lineBeforeMessage.current = '';
    // Another account has its own. In the same one the owner is another member now.
    if (before.drafts === drafts) drafts.leaveContext();
  }, [change, contextKey, drafts, lineBeforeMessage, sheetRoutes]);
}

/** What is said only while a call is on this device, or may still be. */
const saidOfCall: readonly (string | null)[] = [CALL_IN_THE_WAY, UNCONFIRMED_CALL_END_MESSAGE];

/**
 * A call that was refused for the one on this device may be tried again once that is over. The next
 * call may have the same key, and was not minimized.
 */
function useCallInTheWay(inCall: boolean, { change }: WorkspaceCore): void {
  // Counts as one call from its start until the system has let go of it. While `systemCallCleanup`
  // is set, `inCall` stays true although `activeCall` is null.
  useEffect(() => {
    if (!inCall) return undefined;
    const unlessOver = (text: string | null) => (saidOfCall.includes(text) ? null : text);
    // React runs this cleanup when `inCall` turns false, which is the moment the call is over, and
    // also when the view goes. Texts about other things pass through unchanged.
    return () => {
      withdrawRetry(CALL_IN_THE_WAY);
      change(({ notice, formError }) => ({
        notice: unlessOver(notice),
        formError: unlessOver(formError),
        minimizedCallKey: null,
      }));
    };
  }, [change, inCall]);
}

/** Whoever comes back to the app during a call is looking for that call. */
function expandCallOnReturn({ change }: WorkspaceCore): () => void {
  // The state before each change has to be remembered, since a return to the app is told by the
  // pair of old and new state.
  let previous = currentAppState();
  return onAppStateChange((next) => {
    if (expandsCallOnForeground(previous, next)) change({ minimizedCallKey: null });
    previous = next;
  });
}

/**
 * A text that was nothing but the offline sentence becomes empty and is stored as null; a longer
 * one keeps its remainder. The returned function ends the subscription.
 */
function dropOfflineTexts({ change }: WorkspaceCore): () => void {
  return onOfflineOver(() =>
    change(({ notice, formError }) => ({
      notice: onceOnline(notice) || null,
      formError: onceOnline(formError) || null,
    })),
  );
}
