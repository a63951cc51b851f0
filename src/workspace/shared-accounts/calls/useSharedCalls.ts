import { useEffect, useMemo, useState } from 'react';
import type { SharedWorkspaces } from '@/data';
import type { ActiveCall } from '@/native';
import { useLatest, useStore } from '@/state';
import { activeCallName } from '@/voice';
import { followSharedVoice } from './followSharedVoice';
import { startSharedCallRefresh } from './refreshSharedCalls';
import { createSharedCalls } from './sharedCalls';

export type SharedCallView = ReturnType<typeof useSharedCalls>;

/** Follows the calls that shared accounts have on this device; the personal phone doesn't know them. */
export function useSharedCalls(
  groups: SharedWorkspaces,
  accountId: string,
  personalCall: ActiveCall | null,
) {
  const surroundings = useLatest({ groups, accountId, personalCall });
  const [calls] = useState(() => createSharedCalls(() => surroundings.current));
  useEffect(() => calls.outgoingSetup.reset, [calls]);
  useEffect(() => startSharedCallRefresh(calls), [calls]);
  // A leg that has started the app rings before the directory is read, and is looked for once it is.
  const hasAccounts = groups.directory.workspaces.some(({ kind }) => kind !== 'personal');
  const { active, notice } = useStore(calls.store);
  const follows = hasAccounts || active !== null;
  useEffect(() => (follows ? followSharedVoice(calls) : undefined), [calls, follows]);

  const shownCall = useMemo(
    () =>
      active && {
        ...active.call,
        name: `${activeCallName(active.call, active.owner)} · ${active.owner.account}`,
      },
    [active],
  );
  return { calls, active, shownCall, endNotice: notice };
}
