/*
 * Joins the settings shown for the signed-in account with the actions that change them. Values
 * come from the workspace's visible data, while the actions share one context holding the session,
 * the feed, a scope check and a connection check. Plain commands are posted and then followed by a
 * new read through the feed. A setting document is instead saved against the latest snapshot, and
 * what the service confirms is written into the feed and the workspace state alike. Both roads
 * hand the request a scope guard, so that a save can be refused once its account is no longer the
 * one in use.
 */
import { request } from '@/api';
import { requireSettingScope, saveSettingDocument, soundWorkspace } from '@/data';
import { canonicalOwnNumber, type ConversationRead, type OwnerContactReplica } from '@/domain';
import { accountNames, countriesOf, needsRecordingSetup, personIds } from '@/presentation';
import type { VizezSession } from '../session/useVizezSession';
import type { WorkspaceFeed } from '../session/workspaceFeed';
import type { WorkspaceSyncState } from '../sync/workspaceSyncState';
import { withConfirmedSetting } from './confirmedSettings';
import { restoredReads } from './restoredReads';
import {
  settingDocuments,
  settingSnapshot,
  type SettingKey,
  type SettingSnapshot,
} from './settingDocuments';
import {
  accountSettingsActions,
  type SettingChange,
  type SettingsActions,
} from './settingsActions';
import { useScopeOf } from './settingSaveScope';
import { settingValues, type ShownSettings } from './shownSettings';

type Parts = {
  session: Pick<VizezSession, 'account' | 'deviceId'>;
  workspace: WorkspaceSyncState;
  feed: WorkspaceFeed;
  contacts: readonly OwnerContactReplica[];
};

/**
 * Here isCurrent is the scope's takesSaves, not its method of the same name: a save may still be
 * allowed after the view that began it has ended.
 */
type SettingsContext = Parts & { isCurrent(): boolean; requireConnection(): void };

/** The personal account's settings, and the actions that change them. */
export function useSettings(parts: Parts): ShownSettings & SettingsActions {
  const { visibleData, view, workspaceIdentity } = parts.workspace;
  const scope = useScopeOf(parts.session.account.id, workspaceIdentity);
  function requireConnection() {
    // Whether there is one, an ended view doesn't know.
    if (scope.isCurrent()) parts.workspace.requireConnection();
    else requireSettingScope(scope.takesSaves());
  }
  return {
    ...settingValues(visibleData),
    recordingSetupNeeded: needsRecordingSetup({
      connected: view.connected,
      provenance: view.dataProvenance,
      disclosure: visibleData.recordingDisclosure,
      lines: visibleData.lines,
    }),
    senderTerms: visibleData.senderTerms,
    ...settingsActions({ ...parts, isCurrent: scope.takesSaves, requireConnection }),
  };
}

function settingsActions(context: SettingsContext): SettingsActions {
  const { session, workspace, feed, contacts, isCurrent, requireConnection } = context;
  // Passed on as a function, so that the scope is looked at when the guard runs and not when the
  // request is put together.
  const inScope = () => requireSettingScope(isCurrent());
  // Being async, this turns a failed connection check into a rejected promise, so callers handle
  // it like a failed request. Nothing is posted in that case.
  const send = async (path: string, body: object, signal?: AbortSignal, guard = inScope) => {
    requireConnection();
    return request(path, body, signal, guard);
  };
  // The read waits for the post to succeed; a rejected post goes straight to the caller without
  // one.
  const change = async (path: string, body: object) => {
    await send(path, body);
    await feed.readAfterCommand();
  };

  return {
    ...accountSettingsActions({
      send,
      change,
      save: (key, changed) => updateSetting(context, key, changed),
    }),
    async acceptSenderTerms(version) {
      // This guard takes the place of the default inScope, because agreeing to terms needs its own
      // message when the account has changed. The undefined before it is the unused abort signal.
      await send('/v1/account/terms', { version, agreed: true }, undefined, () => {
        if (!isCurrent()) throw new Error('Your account changed. Review the terms again.');
      });
      // The account can change while the request is out, and then there is no point in reading for
      // the former one.
      if (isCurrent()) await feed.readAfterCommand();
    },
    async setContactLanguage(contactId, number, language) {
      const { account, deviceId } = session;
      // Account and contacts come last in the spread, so they win over fields of the same name in
      // the visible data.
      const own = { ...workspace.visibleData, account, contacts };
      const vizezNumber = canonicalOwnNumber(number, countriesOf(own));
      // Thrown before the first request, so a number that can't be brought into canonical form
      // changes nothing.
      if (!vizezNumber) throw new Error('Add a valid phone number before setting a language.');
      const sharedNumber = accountNames(own).isShared(vizezNumber);
      // What is stored under another of the person's ids would come back when they go by that again.
      const ids = personIds(contactId, workspace.sourceContacts);
      // Picks this person's entries under their other ids, for this device alone. An entry without
      // a deviceId counts as this device's. With ids a and b and a chosen, an entry for b is taken
      // if its deviceId is absent or equal to ours, and left alone if it names another device.
      const older = (workspace.visibleData.contactLanguagePreferences ?? []).filter(
        (stored) =>
          stored.contactId !== contactId &&
          ids.includes(stored.contactId) &&
          (stored.deviceId ?? deviceId) === deviceId,
      );
      // The chosen contact goes first and the requests run one after another. Older entries keep
      // their own number and shared flag and take over just the language. A failure ends the loop:
      // what was sent before it stands, and the read below is skipped.
      for (const stored of [{ contactId, vizezNumber, sharedNumber }, ...older]) {
        const body = {
          contactId: stored.contactId,
          deviceId,
          vizezNumber: stored.vizezNumber,
          sharedNumber: stored.sharedNumber ?? false,
          language,
        };
        await send('/v1/contacts/language', body);
      }
      await feed.readAfterCommand();
    },
  };
}

async function updateSetting<Key extends SettingKey>(
  { session, workspace, feed, isCurrent, requireConnection }: SettingsContext,
  key: Key,
  change: SettingChange<Key>,
): Promise<void> {
  const { path, isValue } = settingDocuments[key];
  // A function, because the workspace can move on while the save is out: the starting snapshot and
  // the later confirmation must each begin from the newest data at their time. Until the feed has
  // any, the workspace's own data serves.
  const latest = () => feed.latest() ?? workspace.data;

  // Feed and shown state get the same confirmation, since updating one alone would let them
  // disagree about the setting. The state is changed through an updater, so other changes queued
  // before it are kept.
  function apply(document: SettingSnapshot<Key>, reads?: readonly ConversationRead[]) {
    const confirmation = { accountId: session.account.id, key, document, reads };
    feed.accept(withConfirmedSetting(latest(), confirmation));
    workspace.setters.setData((data) => withConfirmedSetting(data, confirmation));
  }

  // Without the markers, old texts of an unblocked caller would show as unread until the next read.
  function applyWithReads(document: SettingSnapshot<Key>, receipt: unknown) {
    // A receipt from which no reads can be restored applies nothing here.
    const reads = restoredReads(receipt);
    if (reads) apply(document, reads);
  }

  try {
    await saveSettingDocument({
      preflight: requireConnection,
      current: settingSnapshot(latest(), key),
      change,
      send: (body) => request(path, body, undefined, () => requireSettingScope(isCurrent())),
      // Reads the whole workspace afresh instead of using latest(), which knows just what this
      // device has seen. An answer that soundWorkspace turns down becomes an error and never a
      // snapshot.
      async reload() {
        const read = soundWorkspace(await request('/v1/workspace'));
        if (!read) throw new Error('Could not load this account.');
        return settingSnapshot(read, key);
      },
      confirmed: {
        isCurrent,
        isValue,
        apply,
        applyReceipt: key === 'callerBlockList' ? applyWithReads : undefined,
        refresh: feed.readAfterCommand,
      },
    });
  } catch (error) {
    // After a failure the service may hold something other than what is shown, so the workspace is
    // read before the error is passed on to the caller.
    if (isCurrent()) await feed.readAfterCommand();
    throw error;
  }
}
