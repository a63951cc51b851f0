/*
 * Checks that `forgetAccountOnDevice` leaves nothing of an account on the device. The first test
 * hands in erasers of its own to see what a failure does; the others fill the stores, wipe, and
 * then read database tables, cached keys and the simulated phone. All of them share one set of
 * `phones`, started before the first test and closed after the last.
 */
import { openDatabase } from '@/platform/database';
import { registerStandIn } from '@/platform/nativeModules';
import { simulatedPhone } from '@/platform/simulated/phone';
import { renderHook } from '@/state/renderHook.fixture';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';

let phones: Phones;
/**
 * The type alone loads nothing. The function arrives in `beforeAll`, once the phones have started.
 */
let forgetAccountOnDevice: typeof import('./forgetAccountOnDevice').forgetAccountOnDevice;
beforeAll(async () => {
  phones = await startPhones();
  ({ forgetAccountOnDevice } = await import('./forgetAccountOnDevice'));
});
afterAll(() => phones.close());

/** The tables that hold anything, read from the files as the next start would find them. */
async function filledTables(): Promise<string[]> {
  const filled: string[] = [];
  // Each file gets a connection of its own, so a table counts by what was written to it, not by
  // what a store still has in memory.
  for (const file of ['vizez-records.db', 'vizez-local.db']) {
    const database = await openDatabase(file);
    const tables = await database.all<{ name: string }>(
      "SELECT name FROM sqlite_master WHERE type = 'table'",
    );
    for (const { name } of tables) {
      // An emptied table stays in the schema, so its name says nothing and one row has to be asked
      // for. A table's name can't be a bound parameter, which is why it stands in the SQL itself.
      if ((await database.all(`SELECT 1 FROM ${name} LIMIT 1`)).length > 0) filled.push(name);
    }
    await database.close();
  }
  return filled;
}

test('every part is wiped, and the first failure passed on', async () => {
  const wiped: string[][] = [];
  // It comes first in the list below, so `erase` can only be reached if a failure doesn't end the
  // wipe.
  const fail = async () => {
    throw new Error('The disk is full.');
  };
  const erase = async (...account: string[]) => void wiped.push(account);
  await expect(forgetAccountOnDevice('maya', [fail, erase])).rejects.toThrow('The disk is full.');
  // The eraser is called once, with the account id and then the identity, which is 32 lowercase
  // hex digits.
  expect(wiped).toEqual([['maya', expect.stringMatching(/^[0-9a-f]{32}$/)]]);
});

test('a draft outlives a restart, and nothing of the account outlives signing out', async () => {
  const { workspaceCacheStore } = await import('@/data');
  await phones.turn('/demo', {});
  const first = await phones.open();
  await eventually(() => expect(first.inbox.draftsLoaded).toBe(true));
  first.inbox.setDraft('conversation', 'Half a thought');
  await eventually(() => expect(first.workspace.favoritesState.ready).toBe(true));
  first.actions.toggleFavorite(first.vizez.contacts[0]!.id);
  // Draft writes go on after `setDraft` has returned. Without this wait the second phone could
  // start before the draft is on disk.
  await phones.app.waitForConversationDraftWrites();
  first.close();

  const phone = await phones.open();
  const { account, workspaceIdentity } = phone.vizez;
  // This key names a line and a number but neither the account nor its identity, so `accountKeys`
  // has to compare it whole.
  const forwardKey = 'vizez-forward-setup-v1:line-maya:+14155550121';
  await workspaceCacheStore.setItem(forwardKey, '{}');
  const accountKeys = async () =>
    (await workspaceCacheStore.getAllKeys()).filter(
      (key) => key.includes(account.id) || key.includes(workspaceIdentity) || key === forwardKey,
    );
  // All of it has to be there before the wipe. Otherwise the empty results at the end would also
  // come from a phone that had saved nothing.
  await eventually(async () => {
    expect(phone.inbox.currentDrafts()).toEqual({ conversation: 'Half a thought' });
    expect(await filledTables()).toEqual(
      expect.arrayContaining(['workspace_records', 'workspace_local', 'conversation_drafts']),
    );
    expect(await accountKeys()).toContain(`vizez_favorites_${workspaceIdentity}`);
  });

  await phone.vizez.signOut();
  // The promise is kept and awaited further down, so that the next draft comes while the wipe is
  // under way.
  const wiped = forgetAccountOnDevice(account.id);
  // A keystroke that is still on its way brings nothing back.
  phone.inbox.setDraft('conversation', 'Half a thought, and');
  phone.close();
  await wiped;
  // Lets late draft writes end first, so that one which got in behind the wipe would show as a
  // filled table.
  await phones.app.waitForConversationDraftWrites();
  await eventually(async () => expect(await filledTables()).toEqual([]));
  expect(await accountKeys()).toEqual([]);
});

test('every kind of key goes, and those of an account with a longer id stay', async () => {
  const { accountWorkspaceIdentity, workspaceCacheStore } = await import('@/data');
  async function keysOf(accountId: string) {
    const identity = await accountWorkspaceIdentity({ accountId });
    // Some kinds of key end in the identity, others in the account id with workspace, family and
    // member. Those that use `scopes` are made in both forms, which gives 23 keys for an account.
    const scopes = [identity, `${accountId}:workspace:family:member`];
    return [
      `vizez-workspace-v1:${identity}`,
      `vizez-number-discovery-v1:${identity}`,
      `vizez_cell_settings_${identity}`,
      `vizez-contact-sharing-prompt:${accountId}:device`,
      `vizez-contact-resync:${accountId}:connection`,
      `vizez-onboarding-v1:${accountId}`,
      `vizez-onboarding-v2:${accountId}`,
      `vizez-account-choice:${accountId}`,
      ...['purchases', 'accounts', 'calls'].map((what) => `vizez_sent_${what}_${identity}`),
      ...[
        'favorites',
        'favorites_reviewed',
        'contact_matches_reviewed',
        'sender_reads',
        'sender_reads_since',
      ].flatMap((kind) => scopes.map((scope) => `vizez_${kind}_${scope}`)),
      ...scopes.map((scope) => `vizez_unsaved_text_${scope}|What callers hear`),
    ];
  }
  // `account-ann` is the beginning of `account-anna`, so an eraser that compared only the start of
  // a key would take `vizez-onboarding-v1:account-anna` along.
  const kept = await keysOf('account-anna');
  // These name no account, and yet they are expected to go, as only `kept` may be left.
  const ofNobody = ['vizez_favorites', 'vizez-forward-codes-v1:+14155550121'];
  const all = [...kept, ...(await keysOf('account-ann')), ...ofNobody];
  for (const key of all) void workspaceCacheStore.setItem(key, '[]');

  await forgetAccountOnDevice('account-ann');
  const left = await workspaceCacheStore.getAllKeys();
  // The filter keeps the order of `all`, which begins with `kept`, so one comparison shows both
  // what went and what stayed. Keys left by other tests don't count.
  expect(all.filter((key) => left.includes(key))).toEqual(kept);
});

test('what the phone itself holds goes too: forms to sign, contacts’ photos, callers’ cards', async () => {
  const { openPortAuthorization } =
    await import('@/features/numbers/transfers/documents/portDocuments');
  const { useContactPhoto } = await import('@/features/contacts/people/contactPhotos');
  const contactPhoto = jest.fn(async (id: string) => `data:image/png,${id}`);
  registerStandIn('VizezContactDirectory', { contactPhoto, clearContactPhotos: async () => {} });
  const photo = renderHook(() => useContactPhoto('android:1'));
  await eventually(() => expect(photo.current).toBe('data:image/png,android:1'));
  photo.unmount();
  await openPortAuthorization({ file: 'JVBERi0=' });
  await simulatedPhone.module.setCallerCards([{ name: 'Elena Moretti' }]);
  expect(simulatedPhone.previewed).toHaveLength(1);

  await forgetAccountOnDevice('account-maya');
  expect(simulatedPhone).toMatchObject({ previewed: [], callerCards: [] });
  const again = renderHook(() => useContactPhoto('android:1'));
  // A photo still remembered from the first hook would leave the count at 1. The second call shows
  // that the directory was asked anew.
  await eventually(() => expect(contactPhoto).toHaveBeenCalledTimes(2));
  again.unmount();
});
