/*
 * Assembles a shared account's phone in the shape of the personal one, by laying layers over it.
 * The order decides: a later spread replaces fields of the same name, so the personal phone comes
 * first and personalOnly last. Fields that no layer sets pass through from the personal phone.
 */
import type { PersonalVizez } from '../../phone/vizezModel';
import type { WorkspaceActivation } from '../../session/usePersonalSource';
import { workspaceLists } from '../../sync/workspaceSyncState';
import type { SharedPhoneContext } from '../sharedPhoneContext';
import { personalOnly } from './personalOnly';
import { sharedConversations } from './sharedConversations';
import { sharedNumbers } from './sharedNumbers';
import { sharedSettings } from './sharedSettings';
import type { SharedData } from './useSharedData';

/**
 * Used while there is no lease, so that whoever asks whether the activation is current is told no.
 */
const notStarted: WorkspaceActivation = { isCurrent: () => false };

/** The phone of the selected shared account. What belongs to the device or the session stays Personal's. */
export function sharedPhone(
  context: SharedPhoneContext,
  shown: SharedData,
  failure: Pick<PersonalVizez, 'error' | 'clearError' | 'dismissError'>,
): PersonalVizez {
  const { personal, groups, source, data } = context;
  // Having read the workspace once settles hydration and provenance too. Loading is separate: it
  // can be true while connected, and stays true as long as the membership id is missing.
  const connected = source.workspace !== null;
  return {
    ...personal,
    workspaceActivation: source.lease ?? notStarted,
    workspaceIdentity: `${personal.account.id}:${groups.contextKey}`,
    connected,
    hydrationState: connected ? 'fresh' : 'loading',
    dataProvenance: connected ? 'network' : 'none',
    historyUnavailable: false,
    localStorageError: null,
    loading: source.loading || !groups.membershipId,
    ...failure,
    refresh: source.refresh,
    selectedLineId: source.selectedLine,
    setSelectedLineId: source.setSelectedLine,
    ...workspaceLists(data),
    contacts: data.contacts,
    names: shown.names,
    calls: shown.calls,
    messages: shown.messages,
    ...sharedSettings(context, shown.acceptCallerBlockList),
    ...sharedConversations(context),
    ...sharedNumbers(context),
    ...personalOnly,
  };
}
