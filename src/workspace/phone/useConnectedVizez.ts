/*
 * Puts the personal phone together from the session, the workspace source, voice, numbers,
 * contacts and settings. The hooks run in the order of their needs: the session and screening give
 * the source, the source gives the feeds for commands and calls, and the synced workspace then
 * serves contacts, presented calls and settings. Their results are merged into one flat record,
 * where the order of the spreads decides which part supplies a name that occurs twice. A refresh
 * by hand goes through the publisher of the source's current phase.
 */
import { useMemo } from 'react';
import {
  callActions,
  sessionActions,
  useDevicePresence,
  useVoiceCall,
  voiceAccountId,
  withAnswer,
  withAnsweredCall,
} from '@/voice';
import { usePresentedCalls } from '../calls/usePresentedCalls';
import { useCellAtStart } from '../cell-number/useCellAtStart';
import { useContactSharing, useDeviceContacts, useScreeningState } from '../contacts';
import { conversationActions } from '../conversations/conversationActions';
import { personalConversationRoad } from '../conversations/personalConversationRoad';
import { type NumberPurchaseChecks, useNumberDiscovery, useNumberState } from '../numbers';
import { usePersonalSource, type PersonalSource } from '../session/usePersonalSource';
import { useVizezSession } from '../session/useVizezSession';
import { useSettings } from '../settings/useSettings';
import { useWorkspaceSync } from '../sync/useWorkspaceSync';
import { useAccountCommands } from './accountCommands';
import type { PersonalVizez } from './vizezModel';

/** The personal phone: each part is handed those before it, and the phone is what they all give. */
export function useConnectedVizez(purchases: NumberPurchaseChecks): PersonalVizez {
  const session = useVizezSession();
  const screening = useScreeningState();
  const numbers = useNumberState(session, purchases);
  const source = usePersonalSource(session, screening.session);
  const { account, accountHydrated, setCallError } = session;
  // `readAnew` is how a command is looked for in the workspace: `carryOut` hands each fresh
  // snapshot to the caller's `foundIn`.
  const commands = useAccountCommands(session.pending, account.id, source.feed.readAnew);
  const callFeed = useCallFeed(source.feed);
  const voice = useVoiceCall({ ...session, setError: setCallError }, callFeed);
  const workspace = useWorkspaceSync({ session, source, voice, numbers, screening });
  useDevicePresence(session, voice.tracker);
  useCellAtStart(session, workspace.view);
  const numberDiscovery = useNumberDiscovery({
    session,
    source,
    workspace,
    numbers,
    carryOut: commands.carryOut,
  });
  const contacts = useDeviceContacts(session, workspace);
  const { sharing, signingOut } = useContactSharing({
    session,
    source,
    workspace,
    contacts,
    screening,
  });
  const { visibleActiveCall, ...presented } = usePresentedCalls(
    accountHydrated,
    workspace,
    voice,
    contacts.names,
  );
  const settings = useSettings({
    session,
    workspace,
    feed: source.feed,
    contacts: contacts.contacts,
  });

  // Until the account is hydrated the session's error is held back, and `callError` below with it,
  // since it is taken from this value.
  const error = accountHydrated ? session.error : null;
  const systemCallCleanup = accountHydrated ? voice.systemCallCleanup : null;
  const activeCallId = visibleActiveCall?.id;
  const { calls } = workspace.visibleData;
  // Depends on the id and not on the call object, so a new object for the same call starts no new
  // search. Without a visible call the result is undefined.
  const activeCallContext = useMemo(
    () => (activeCallId ? calls.find((call) => call.id === activeCallId) : undefined),
    [activeCallId, calls],
  );
  // A system call that still has to be closed counts as a call in progress: with no visible call
  // but a cleanup that is 'failed', `callInProgress` is true.
  const sessions = sessionActions({
    ...session,
    callInProgress: Boolean(visibleActiveCall || systemCallCleanup),
  });

  // A later key replaces an earlier one of the same name, so moving a spread can change what a
  // screen gets. The record is new with every render; `useVizezActions` is what gives views
  // functions that stay the same.
  return {
    workspaceActivation: source.activation,
    callSurfaceScope: JSON.stringify([account.id, 'personal']),
    ...commands,
    ...numberDiscovery,
    ...workspace.view,
    account,
    error,
    callError: session.errorOfCall ? error : null,
    droppedCalls: voice.droppedCalls,
    clearError: session.notices.clear,
    // Passes on the text that this render gave out, so the notices can tell whether it was the
    // service's issue that the owner closed.
    dismissError: () => session.notices.dismiss(error),
    nativeStatus: accountHydrated ? session.nativeStatus : '',
    systemCallCleanup,
    callNotificationsReady: accountHydrated ? voice.callNotificationsReady : undefined,
    callParticipantId: 'owner',
    activeCallParticipantId: 'owner',
    activeCall: presented.activeCall,
    activeCallContext,
    activeCallOwner: presented.activeOwner,
    ...sessions,
    // Has to come after `...sessions`, whose plain `signOut` it replaces with the one that goes
    // through contact sharing.
    signOut: () => signingOut(sessions.signOut),
    ...settings,
    ...callActions({
      ...session,
      ...workspace,
      ...voice,
      setError: setCallError,
      accountId: account.id,
      currentAccountId: voiceAccountId,
      readWorkspace: source.feed.readAnew,
      refresh: callFeed.refresh,
      // The call is held in two places, the workspace data and the active call of this device, and
      // the answer is written to both. Where no call is active, `shown &&` leaves that as it is.
      showCall(callId, answer) {
        workspace.setters.setData((data) => withAnsweredCall(data, callId, answer));
        voice.setActiveCall((shown) => shown && withAnswer(shown, callId, answer));
      },
      visibleActiveCall,
    }),
    holdsOutgoingSetup: () => voice.tracker.holdsOutgoingSetup(),
    ...conversationActions(
      personalConversationRoad(session, workspace, source.feed),
      session.reportedReviews,
    ),
    ...sharing,
    calls: presented.calls,
    meetingCalls: presented.meetingCalls,
    contacts: contacts.contacts,
    names: contacts.names,
    sourceContacts: contacts.sourceContacts,
    duplicates: contacts.duplicates,
    duplicateCount: contacts.duplicates.length,
    contactSourceLinks: contacts.contactSourceLinks,
    contactSourceSeparations: contacts.contactSourceSeparations,
    allowContactLinking: contacts.allowContactLinking,
    separateContactSources: contacts.separateContactSources,
    refresh: () => refreshByHand(source, workspace.reachable),
  };
}

/** A read that is under way may have left before the call has changed, so none is shared. */
function useCallFeed({ latest, readAfterCommand }: PersonalSource['feed']) {
  // The record stays the same object for as long as both functions do, so a render by itself gives
  // `useVoiceCall` no new feed.
  return useMemo(() => ({ latest, refresh: readAfterCommand }), [latest, readAfterCommand]);
}

/**
 * Tells whether a read asked for by the owner worked, and never rejects because that read failed.
 * With no current phase, or one that has no publisher yet, nothing is read and the answer is
 * false.
 */
async function refreshByHand(source: PersonalSource, reachable: boolean | undefined) {
  const phase = source.current();
  const publisher = source.isCurrent(phase) && phase?.getPublisher();
  if (!publisher) return false;
  // Both outcomes become a boolean here, before reachability is looked at. With `reachable` false
  // the read still runs on, but the caller gets false at once, and a later failure is no unhandled
  // rejection. An undefined `reachable` waits for the read.
  const worked = publisher.refresh('manual').then(
    () => true,
    () => false,
  );
  // Out of reach, a read may take its whole deadline; nobody is kept waiting for that.
  return reachable !== false && worked;
}
