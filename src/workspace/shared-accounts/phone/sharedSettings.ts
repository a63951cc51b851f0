import { saveSettingDocument } from '@/data';
import { defaultSharedCallRoutingSettings } from '@/domain';
import {
  settingDocuments,
  settingSnapshot,
  type SettingKey,
  type SettingSnapshot,
} from '../../settings/settingDocuments';
import { accountSettingsActions, type SettingChange } from '../../settings/settingsActions';
import { settingValues } from '../../settings/shownSettings';
import type { SharedPhoneContext } from '../sharedPhoneContext';
import { readSharedWorkspace } from '../source/sharedReads';
import { commandRoad } from './commandRoad';
import type { SharedData } from './useSharedData';

export function sharedSettings(
  context: SharedPhoneContext,
  acceptCallerBlockList: SharedData['acceptCallerBlockList'],
) {
  const { source, data, groups } = context;
  const { send, change, refresh, assertRead } = commandRoad(context);
  const receivers: { [Key in SettingKey]?: Receiver<Key> } = {
    callerBlockList: acceptCallerBlockList,
  };

  function save<Key extends SettingKey>(key: Key, changed: SettingChange<Key>): Promise<void> {
    const { path, isValue } = settingDocuments[key];
    function reread() {
      source.assertSelected();
      return readSharedWorkspace(groups.selected.id, source.lease?.signal);
    }
    return saveSettingDocument({
      preflight: assertRead,
      current: settingSnapshot(data, key),
      change: changed,
      send: (body) => send(path, body),
      reload: async () => settingSnapshot(await reread(), key),
      confirmed: {
        isCurrent: source.isCurrent,
        isValue,
        // What was saved shows with the read that follows.
        apply: () => {},
        applyReceipt: receivers[key],
        refresh,
      },
    });
  }

  return {
    ...settingValues(data, defaultSharedCallRoutingSettings),
    ...accountSettingsActions({
      save,
      send,
      async change(to, body) {
        assertRead();
        await change(to, body);
      },
    }),
    recordingSetupNeeded:
      groups.selected.role !== 'member' &&
      data.recordingDisclosure === null &&
      data.lines.some(({ voice }) => voice),
  };
}

type Receiver<Key extends SettingKey> = (document: SettingSnapshot<Key>, receipt: unknown) => void;
