import type { ConversationRead, WorkspaceSnapshot } from '@/domain';
import type { WorkspaceSource } from '../sync/connectionRefs';
import { belongsTo } from '../sync/workspaceState';
import { mergeRestoredReads } from './restoredReads';
import {
  settingSnapshot,
  withSetting,
  type SettingKey,
  type SettingSnapshot,
} from './settingDocuments';

type Confirmation<Key extends SettingKey> = {
  accountId: string;
  key: Key;
  document: SettingSnapshot<Key>;
  /** Read markers that the service restored with the change. */
  reads?: readonly ConversationRead[];
};

/** Shows what the service confirmed before the next read brings it. A newer value stays. */
export function withConfirmedSetting<Key extends SettingKey>(
  workspace: WorkspaceSnapshot,
  { accountId, key, document, reads }: Confirmation<Key>,
): WorkspaceSnapshot {
  const overtaken = settingSnapshot(workspace, key).revision > document.revision;
  if (overtaken || !belongsTo(workspace, accountId)) return workspace;
  return {
    ...withSetting(workspace, key, document),
    ownerAccountId: accountId,
    ...(reads?.length && {
      conversationReads: mergeRestoredReads(workspace.conversationReads ?? [], reads),
    }),
  };
}

const retainedKeys = ['contactGroups', 'callerBlockList', 'ownerAvailability'] as const;

/** A workspace that was read before a save was confirmed must not take the save back. */
export function retainConfirmedWorkspaceSettings(
  incoming: WorkspaceSnapshot,
  latest: WorkspaceSnapshot | null,
  source: WorkspaceSource,
  accountId: string,
): WorkspaceSnapshot {
  if (source !== 'network' || latest?.ownerAccountId !== accountId) return incoming;
  return retainedKeys.reduce((workspace, key) => {
    const confirmed = settingSnapshot(latest, key);
    const newer = latest[key] && confirmed.revision > settingSnapshot(workspace, key).revision;
    return newer ? withSetting(workspace, key, confirmed) : workspace;
  }, incoming);
}
