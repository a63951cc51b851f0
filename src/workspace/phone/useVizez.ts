import { useState } from 'react';
import { useSharedWorkspaces } from '@/data';
import { useLatest } from '@/state';
import { useLogicalCallEnd } from '../calls/logical-end/useLogicalCallEnd';
import { createNumberPurchaseChecks } from '../numbers';
import { useSharedVizez } from '../shared-accounts/useSharedVizez';
import { useConnectedVizez } from './useConnectedVizez';
import type { PersonalVizez, VizezModel } from './vizezModel';

/** The phone of the account that is shown. The personal one is always built, and so runs on. */
export function useVizez(): VizezModel {
  const { selected, membershipId, serverAuthorized } = useSharedWorkspaces();
  const groupId = selected.kind === 'personal' ? undefined : selected.id;
  const [purchases] = useState(createNumberPurchaseChecks);
  const personal = useConnectedVizez(purchases);
  const shown = useSharedVizez(personal, purchases);
  const logicalEnd = useLogicalCallEnd(shown, groupId, membershipId, serverAuthorized);
  return {
    ...shown,
    ...logicalEnd,
    personal: groupId ? personal : undefined,
    checkSmsReply: useGuardedReplyCheck(shown),
  };
}

/** An answer about one workspace must not be taken for another's by a composer that stayed open. */
function useGuardedReplyCheck(shown: PersonalVizez): PersonalVizez['checkSmsReply'] {
  const latest = useLatest(shown);
  return async (to, lineId) => {
    const { workspaceActivation, callSurfaceScope, checkSmsReply } = latest.current;
    if (
      workspaceActivation !== shown.workspaceActivation ||
      callSurfaceScope !== shown.callSurfaceScope
    ) {
      throw new Error('Your workspace changed. Try sending from the current workspace.');
    }
    return checkSmsReply(to, lineId);
  };
}
