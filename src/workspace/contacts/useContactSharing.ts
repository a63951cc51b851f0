/*
 * Decides whether this device's contact numbers are shared with the service and offers the actions
 * to share, stop, import and recover. From the contacts it works out the numbers to cover and
 * condenses them into a key that drives the automatic uploads. Each render builds one context,
 * which the actions and the hooks for automatic sharing and for sign-out all work on. `sharing`
 * goes to the screens, while `signingOut` is returned beside it.
 */
import { useMemo } from 'react';
import { contactSharingPromptVisible } from '@/data';
import { defaultCallRoutingSettings, screensOnlyStrangers } from '@/domain';
import { countriesOf } from '@/presentation';
import { useLatest } from '@/state';
import type { PersonalSource } from '../session/usePersonalSource';
import type { VizezSession } from '../session/useVizezSession';
import type { WorkspaceSyncState } from '../sync/workspaceSyncState';
import { recoverScreeningSnapshot } from './screening/screeningReads';
import { uploadKey } from './screening/screeningSession';
import type { ScreeningState } from './screening/useScreeningState';
import { importContacts } from './sharing/importContacts';
import { shareContactNumbers, stopSharing } from './sharing/sharingChoice';
import type { SharingContext } from './sharing/sharingContext';
import { useAutomaticSharing } from './sharing/useAutomaticSharing';
import { useScreeningCoverage } from './sharing/useScreeningCoverage';
import { useSharingAfterSignOut } from './sharing/useSharingAfterSignOut';
import type { DeviceContacts } from './useDeviceContacts';

type Parts = {
  session: VizezSession;
  source: PersonalSource;
  workspace: WorkspaceSyncState;
  contacts: DeviceContacts;
  screening: ScreeningState;
};

export type ContactSharing = ReturnType<typeof useContactSharing>['sharing'];

/** The part of the personal phone that imports contacts and lets the service recognise their numbers. */
export function useContactSharing({ session, source, workspace, contacts, screening }: Parts) {
  const { deviceId } = session;
  const { committed, isCurrent } = source;
  const { lines, screeningDevices, routingSettings } = workspace.visibleData;
  const accountId = session.account.id;
  // Automatic uploads, sharing again after a sign-out and the snapshot error all wait for this. A
  // saved account that the server has not yet authorised must not cause any of them.
  const isConfirmed = session.accountHydrated && session.serverAuthorized;

  // The context carries a function instead of the workspace itself, so that work begun in an
  // earlier render reads the newest state after each wait.
  const latestWorkspace = useLatest(workspace);
  const context: SharingContext = {
    accountId,
    committed,
    isCurrent,
    screening,
    countries: contacts.countries,
    session,
    contacts,
    workspace: () => latestWorkspace.current,
  };
  const latestContext = useLatest(context);

  const screeningCoverage = useScreeningCoverage(
    accountId,
    contacts.contacts,
    countriesOf({ account: session.account, lines }),
  );
  // A missing device list or an empty device id counts as not shared. This is what the service's
  // data says, whether or not the session is confirmed; `shares` adds that.
  const shared = deviceId !== '' && (screeningDevices?.includes(deviceId) ?? false);
  const { connected } = workspace;
  const shares = isConfirmed && shared;
  // Empty unless the device shares and is connected: going offline turns the key into '' and
  // coming back restores it. The memo spares building it from all the numbers in each render.
  const coverageKey = useMemo(
    () => (shares && connected ? uploadKey(accountId, deviceId, screeningCoverage.numbers) : ''),
    [accountId, connected, deviceId, screeningCoverage, shares],
  );
  useAutomaticSharing(context, { shares, connected, coverageKey });

  // Just after its return, the account's contacts are still being opened.
  const canShare = isConfirmed && connected && screeningCoverage.numbers.length > 0;
  // Gets the confirmed `shares`, so that a merely saved state is not taken for sharing that has to
  // be restored.
  const signingOut = useSharingAfterSignOut(context, { shared: shares, canShare });

  const failure = screening.snapshotError;
  // An error belongs to the phase and the intent it arose in. Once either has changed, it is
  // hidden, though it may still be held in the state.
  const isShown =
    isConfirmed && failure?.phase === committed && failure.intent === screening.visibleIntent;

  const sharing = {
    // Asks for the context anew whenever the import needs it, as an import can outlast several
    // renders; sharing and stopping keep the one they were called with.
    importContacts: () => importContacts(() => latestContext.current),
    /** One sentence about the last import or sync of contacts; empty when there is nothing to say. */
    contactsStatus: contacts.contactsStatus,

    screeningContactsEnabled: shared,
    screeningCoverage,
    // Rejects when access is refused and resolves with a tagged outcome otherwise, so callers have
    // to handle both.
    shareContactNumbers: () => shareContactNumbers(context),
    setScreeningContacts: (enabled: boolean) =>
      enabled ? shareContactNumbers(context) : stopSharing(context),

    contactSharingPrompt: contactSharingPromptVisible({
      // Asked offline, too: a question that came with the connection would push Home's rows away.
      connected: deviceId !== '',
      hasVoiceLine: lines.some(({ voice }) => voice),
      screeningCallers: screensOnlyStrangers(routingSettings ?? defaultCallRoutingSettings),
      shared,
      answered: contacts.sharingAnswer.answered,
    }),
    /** The numbers stay on the phone, where they are still read for the names of who calls. */
    dismissContactSharingPrompt: contacts.sharingAnswer.answer,

    screeningSyncError: screening.syncError,
    screeningFailedDirection: screening.failedDirection,
    screeningSnapshotError: isShown ? failure.message : null,
    screeningSnapshotRecovering: isShown && screening.recovery?.target === failure,
    recoverScreeningSnapshot: () => recoverScreeningSnapshot(context),
  };
  return { sharing, signingOut };
}
