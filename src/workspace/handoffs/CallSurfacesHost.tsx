import { useEffect, useMemo, useRef } from 'react';
import { useSelectedAccount } from '@/data';
import { useVizezActions, useVizezShallow } from '../phone/VizezStateProvider';
import type { VizezModel } from '../phone/vizezModel';
import type { WorkspaceViewModel } from '../view-model/useWorkspaceViewModel';
import { useWorkspaceShallow } from '../view-model/workspaceStore';
import { createCallerCardFeed } from './callerCardFeed';
import { useCallSurfaces } from './call-surface/useCallSurfaces';

/** Keeps what the phone shows of calls outside the app in step: the call card and the caller cards. */
export function CallSurfacesHost() {
  useCallCard();
  useCallerCards();
  return null;
}

const selectCardSlice = (vizez: VizezModel) => ({
  account: vizez.account,
  callSurfaceScope: vizez.callSurfaceScope,
  workspaceActivation: vizez.workspaceActivation,
  connected: vizez.connected,
  dataProvenance: vizez.dataProvenance,
  calls: vizez.calls,
  activeCallId: vizez.activeCall?.id,
  callParticipantId: vizez.callParticipantId,
  lines: vizez.lines,
  contactGroups: vizez.contactGroups,
  availability: vizez.ownerAvailability,
  isShared: vizez.personal !== undefined,
});

function useCallCard(): void {
  const slice = useVizezShallow(selectCardSlice);
  const { respondCallJoin, requestOwnerTakeover, sendAssistantReply } = useVizezActions();
  const phone = useMemo(
    () => ({
      ...slice,
      activeCall: slice.activeCallId ? { id: slice.activeCallId } : null,
      respondCallJoin,
      requestOwnerTakeover,
      sendAssistantReply,
    }),
    [slice, respondCallJoin, requestOwnerTakeover, sendAssistantReply],
  );
  const { contactGroups, availability, isShared } = slice;
  const selected = useSelectedAccount();
  useCallSurfaces(phone, {
    account: isShared && selected?.kind !== 'personal' ? selected : undefined,
    groups: contactGroups.groups,
    handling: useMemo(() => ({ contactGroups, availability }), [contactGroups, availability]),
  });
}

/**
 * They are the personal account's, and stay with the phone while a shared one is shown, and for its
 * rings while the app has no view. They go with the account.
 */
function useCallerCards(): void {
  const sources = useWorkspaceShallow(selectCallerSources);
  const feed = useRef<ReturnType<typeof createCallerCardFeed>>(undefined);
  useEffect(() => {
    if (sources) (feed.current ??= createCallerCardFeed())(sources);
  }, [sources]);
}

function selectCallerSources({ vizez, favoriteContacts: favourites }: WorkspaceViewModel) {
  const { personal, names, calls, contactGroups } = vizez;
  return personal ? null : { names, favourites, groups: contactGroups.groups, calls };
}
