/*
 * Builds the setting values and setting actions of the selected shared account. A document save
 * goes through a preflight, a send that carries the scope check, and then a refresh. Other changes
 * take the same steps without a document. Only the caller block list also hands its confirmed
 * receipt on, so that it can show before the refresh has brought it.
 */
import { requireSettingScope, saveSettingDocument } from '@/data';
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
  const { data, groups, saveScope } = context;
  const { send, refresh, assertRead } = commandRoad(context);
  const receivers: { [Key in SettingKey]?: Receiver<Key> } = {
    callerBlockList: acceptCallerBlockList,
  };

  // Handed to `send` as well as used in the preflight, because the scope can end between the two.
  const inScope = () => requireSettingScope(saveScope.takesSaves());
  function preflight() {
    // Nothing is selected in an ended view, whose choices still go out.
    if (saveScope.isCurrent()) assertRead();
    else inScope();
  }

  function save<Key extends SettingKey>(key: Key, changed: SettingChange<Key>): Promise<void> {
    // The key picks both the path and the check of the value's form, so one function serves all
    // setting documents.
    const { path, isValue } = settingDocuments[key];
    return saveSettingDocument({
      preflight,
      current: settingSnapshot(data, key),
      change: changed,
      send: (body) => send(path, body, undefined, inScope),
      // `data` stays as it was when these actions were built, so a reload has to read the account
      // anew to find a newer revision.
      reload: async () => settingSnapshot(await readSharedWorkspace(groups.selected.id), key),
      confirmed: {
        isCurrent: saveScope.takesSaves,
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
      // The refresh is awaited here, so the promise settles only after the read that follows the
      // change.
      async change(to, body) {
        preflight();
        await send(to, body, undefined, inScope);
        await refresh();
      },
    }),
    recordingSetupNeeded:
      groups.selected.role !== 'member' &&
      data.recordingDisclosure === null &&
      data.lines.some(({ voice }) => voice),
  };
}

type Receiver<Key extends SettingKey> = (document: SettingSnapshot<Key>, receipt: unknown) => void;
