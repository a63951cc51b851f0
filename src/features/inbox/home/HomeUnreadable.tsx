/*
 * Finds out why a shared account can't be shown and draws that failure with the account's heading
 * and a way to retry. The hook's string doubles as the switch: null means there is nothing to
 * report, and any text is passed on to the component as its failure.
 */
import { View } from 'react-native';
import { plainError } from '@/domain';
import { useSharedWorkspaces } from '@/data';
import { AccountHeading, AccountPageWait } from '@/features/account-switcher';
import { WorkspaceNoticeSlot } from '@/features/call';
import { useTokens } from '@/ui';
import { useVizezActions, useVizezState, useWorkspaceSelector } from '@/workspace';

/** Why the shown shared account could not be read. Nothing of it is saved to show instead. */
export function useUnreadableAccount(): string | null {
  const { selected, error: directoryError } = useSharedWorkspaces();
  const error = useVizezState((vizez) => vizez.error);
  // The workspace's own error goes first; the directory's counts only when that one is null or
  // undefined.
  return selected.kind === 'personal' ? null : (error ?? directoryError);
}

/** Says so under the account's heading, which leads to the other accounts. */
export function HomeUnreadable({ failure }: { failure: string }) {
  const { space } = useTokens();
  // The failure may have come from the directory or from the workspace, so a retry refreshes both
  // at once and is done when both are.
  const accounts = useSharedWorkspaces();
  const { refresh } = useVizezActions();
  // A notice with the same words as the failure would say it twice, so the slot is left out then.
  // A system call cleanup brings it back even so.
  const repeatsFailure = useWorkspaceSelector((workspace) => workspace.visibleNotice === failure);
  const cleansUp = useVizezState((vizez) => Boolean(vizez.systemCallCleanup));
  const { name } = accounts.selected;
  return (
    <>
      {(cleansUp || !repeatsFailure) && <WorkspaceNoticeSlot />}
      <View style={{ marginTop: space.sm, paddingHorizontal: space.xxl }}>
        <AccountHeading />
      </View>
      <AccountPageWait
        name={name}
        error={plainError({ message: failure }, "Couldn't load this account.")}
        retry={async () => void (await Promise.all([accounts.refresh(), refresh()]))}
        skeleton={{ count: 5, rowHeight: 72, label: `Loading ${name}` }}
      />
    </>
  );
}
