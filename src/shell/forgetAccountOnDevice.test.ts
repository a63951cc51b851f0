import { openDatabase } from '@/platform/database';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';

let phones: Phones;
let forgetAccountOnDevice: typeof import('./forgetAccountOnDevice').forgetAccountOnDevice;
beforeAll(async () => {
  phones = await startPhones();
  ({ forgetAccountOnDevice } = await import('./forgetAccountOnDevice'));
});
afterAll(() => phones.close());

/** The tables that hold anything, read from the files as the next start would find them. */
async function filledTables(): Promise<string[]> {
  const filled: string[] = [];
  for (const file of ['vizez-records.db', 'vizez-local.db']) {
    const database = await openDatabase(file);
    const tables = await database.all<{ name: string }>(
      "SELECT name FROM sqlite_master WHERE type = 'table'",
    );
    for (const { name } of tables) {
      if ((await database.all(`SELECT 1 FROM ${name} LIMIT 1`)).length > 0) filled.push(name);
    }
    await database.close();
  }
  return filled;
}

test('every part is wiped, and the first failure passed on', async () => {
  const wiped: string[][] = [];
  const fail = async () => {
    throw new Error('The disk is full.');
  };
  const erase = async (...account: string[]) => void wiped.push(account);
  await expect(forgetAccountOnDevice('maya', [fail, erase])).rejects.toThrow('The disk is full.');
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
  await phones.app.waitForConversationDraftWrites();
  first.close();

  const phone = await phones.open();
  const { account, workspaceIdentity } = phone.vizez;
  const accountKeys = async () =>
    (await workspaceCacheStore.getAllKeys()).filter(
      (key) => key.includes(account.id) || key.includes(workspaceIdentity),
    );
  await eventually(async () => {
    expect(phone.inbox.currentDrafts()).toEqual({ conversation: 'Half a thought' });
    expect(await filledTables()).toEqual(
      expect.arrayContaining(['workspace_records', 'workspace_local', 'conversation_drafts']),
    );
    expect(await accountKeys()).toContain(`vizez_favorites_${workspaceIdentity}`);
  });

  await phone.vizez.signOut();
  const wiped = forgetAccountOnDevice(account.id);
  // A keystroke that is still on its way brings nothing back.
  phone.inbox.setDraft('conversation', 'Half a thought, and');
  phone.close();
  await wiped;
  await phones.app.waitForConversationDraftWrites();
  await eventually(async () => expect(await filledTables()).toEqual([]));
  expect(await accountKeys()).toEqual([]);
});
