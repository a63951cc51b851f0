/*
 * Runs the account directory against a sandboxed service over HTTP and checks what it shows, which
 * reads it discards and how it repeats commands whose answers were lost. One service and one
 * sign-in serve all the tests, while `withFamily` gives a test its own directory and a new family.
 * Faults are planned just before the call that should meet them, and `begin` clears those left
 * over. The last test goes through the React provider instead, with a session that it changes as
 * it runs.
 */
import { createElement, type PropsWithChildren } from 'react';
import { AuthenticatedAccountContext } from '@/api/auth/authenticatedAccount';
import { startSandboxedApi } from '@/api/sandboxedApi.fixture';
import { simulatedPhone } from '@/platform/simulated/phone';
import { createStore, useStore } from '@/state';
import { renderHook } from '@/state/renderHook.fixture';
import { settle } from '../storage/memoryStore.fixture';
import { signedIn } from '../../../sandbox/client';
import { people } from '../../../sandbox/people';
import { accountSelection } from './directoryState';

const maya = 'account-maya';
let service: Awaited<ReturnType<typeof startSandboxedApi>>;

beforeAll(async () => {
  service = await startSandboxedApi();
  await service.enter(0);
});
afterAll(() => service.close());

/** Maya's directory, with a new family that is selected. */
async function withFamily() {
  // Clears the faults and the recorded requests only; accounts made by earlier tests are not
  // touched.
  service.begin();
  // Loaded here and not at the top, because the module imports the api, which has to load after
  // the service has set the page's address.
  const { createAccountDirectory } = await import('./accountDirectory');
  // Authorized from the start but without `follow`, so no timer polls and reads come only from the
  // calls that a test makes.
  const { store, personal, actions, follow } = createAccountDirectory(maya, true);
  const { workspaceId: family, revision } = await actions.create('family', 'Lindqvists');
  const now = () => ({ ...store.get(), ...accountSelection(store.get(), personal) });
  const path = `/v1/workspaces/${encodeURIComponent(family)}`;
  return { ...actions, store, follow, now, family, revision, path };
}

test('a selected account is known by its membership, also while it is read again', async () => {
  const { now, select, refresh, family } = await withFamily();
  const key = `${family}:${now().membershipId}`;
  expect(now()).toMatchObject({
    selected: { name: 'Lindqvists' },
    contextKey: key,
    loading: false,
  });
  // Neither listed nor invited to, so `select` returns before it touches the store.
  select('unknown');
  expect(now().contextKey).toBe(key);
  select(maya);
  expect(now()).toMatchObject({ contextKey: maya, reviewContextKey: maya, overview: null });
  select(family);
  // Selecting drops the overview, so `contextKey` has no membership to name yet, while
  // `reviewContextKey` still uses the one remembered from the earlier read.
  expect(now()).toMatchObject({
    contextKey: `${family}:loading`,
    reviewContextKey: key,
    loading: true,
  });
  await refresh();
  expect(now().contextKey).toBe(key);
});

test('a read that brings nothing new, or was overtaken, tells nobody', async () => {
  const { store, now, refresh, selectConfirmed } = await withFamily();
  const listener = jest.fn();
  store.subscribe(listener);
  await refresh();
  expect(listener).not.toHaveBeenCalled();
  const overtaken = refresh();
  selectConfirmed(maya);
  await overtaken;
  // The one call is the change made by `selectConfirmed` itself. Creating the family took reads 1
  // and 2, the refreshes 3 and 4, and the selection raised the counter to 5, so read 4 finds
  // itself outdated and writes nothing.
  expect([listener.mock.calls.length, now().overview]).toEqual([1, null]);
});

test('what a newer service lists hides nothing that the app knows', async () => {
  const { now, refresh, path } = await withFamily();
  const { directory, overview } = now();
  const [personal] = directory.workspaces;
  const workspaces = [...directory.workspaces, { ...personal, id: 'club', kind: 'club' }];
  const members = [...overview!.members, { ...overview!.members[0], id: 'guest', role: 'guest' }];
  const answer = { status: 200, times: 1 };
  await service.fault({ path: '/v1/workspaces', ...answer, body: { ...directory, workspaces } });
  await service.fault({ path, ...answer, body: { ...overview, members } });
  await refresh();
  // Equal to what was held before the faults: the unknown kind and role are left out, and they
  // count as no error.
  expect(now()).toMatchObject({ directory, overview, error: null });
});

test('a plan, a carrier and a call profile in new forms hide nothing else of an account', async () => {
  const { now, refresh, path } = await withFamily();
  const [me] = now().overview!.members;
  const profile = { name: 'Maya', expertise: Array(9).fill('school'), acceptingCalls: false };
  const callProfile = { ...profile, languages: ['sv'] };
  const does = { voice: true, sms: true, inbound: true };
  const line = { id: 'home', number: '+12025550100', label: 'Home', country: 'US', ...does };
  const lines = [{ ...line, provider: 'newcomer' }];
  const plan = { name: 'Family', monthlyPrice: 9.5, currency: 'EUR' };
  await service.fault({ path, fields: { plan, lines, members: [{ ...me, callProfile }] } });
  await refresh();
  // `toMatchObject` lets extra fields pass but wants arrays of equal length, so the line of an
  // unknown provider has to be listed still.
  const overview = { lines: [line], members: [{ isYou: true, callProfile }] };
  expect(now()).toMatchObject({ error: null, overview });

  await service.fault({ path, fields: { plan: null, members: { callProfile: 'away' } } });
  await refresh();
  expect(now()).toMatchObject({ error: null, overview: { lines: [], members: [{ isYou: true }] } });
});

test('an account that is not listed falls back to Personal', async () => {
  const { now, refresh, selectConfirmed } = await withFamily();
  // Any id is taken here without a test. The selection derived from it shows Personal at once, but
  // `selectedId` stays "gone" until the next read puts the personal id back.
  selectConfirmed('gone');
  expect(now().selected).toMatchObject({ id: maya, name: 'Personal' });
  await refresh();
  expect(now().selectedId).toBe(maya);
});

// Only the account's own read can deny it. A 404 for the list fails before that read begins, so it
// is treated like a 500 and the pages stay.
test.each([
  ['the account', 404, true],
  ['the account', 500, false],
  ['the list of accounts', 404, false],
])('a read of %s that fails with %d denies the account: %s', async (read, status, denied) => {
  const { now, refresh, family, path } = await withFamily();
  const { directory, overview, contextKey, reviewContextKey } = now();
  await service.fault({ path: read === 'the account' ? path : '/v1/workspaces', status });
  await refresh();
  // A denial also forgets the membership, which turns both keys into their loading form; after
  // another failure they stay as they were.
  expect(now()).toMatchObject({
    directory,
    overview: denied ? null : overview,
    error: expect.any(String),
    deniedWorkspaceId: denied ? family : undefined,
    contextKey: denied ? `${family}:loading` : contextKey,
    reviewContextKey: denied ? `${family}:loading` : reviewContextKey,
  });
  service.begin();
  await refresh();
  expect(now()).toMatchObject({ error: null, deniedWorkspaceId: undefined, reviewContextKey });
});

test('the way back leads to where the app first moved on by itself', async () => {
  const { now, select, create, returnToPreviousAccount, family } = await withFamily();
  const { workspaceId: business } = await create('business', 'Bakery');
  select(maya);
  select(family, 'visit');
  expect(now().accountMove).toBeNull();
  select(maya, 'visit');
  select(family, 'answered');
  select(business, 'answered');
  // The two answered moves, from Maya's to the family and on to the business, count as one: its
  // start is kept and only its end moves on.
  expect(now()).toMatchObject({
    previousAccount: { id: maya },
    accountMove: `${maya}>${business}`,
  });
  returnToPreviousAccount();
  expect(now()).toMatchObject({ selectedId: maya, previousAccount: null, accountMove: null });
});

test('a command whose answer was lost is repeated with its first body', async () => {
  const { now, mutate, family, revision, path } = await withFamily();
  const rename = { type: 'rename', name: 'Home' } as const;
  // With "after", the service carries out the command and only its answer is lost.
  await service.fault({ path: `${path}/commands`, lose: 'after' });
  await expect(mutate(family, rename, revision)).rejects.toThrow();
  service.begin();
  // `mutate` settles only after its own refresh, so the new name is already here although the call
  // was rejected.
  expect(now().selected).toMatchObject({ name: 'Home', revision: revision + 1 });
  // A rename sent anew would raise the revision once more: from 1, the first made it 2 and another
  // would make it 3. The answer is still 2, so the first request was repeated with its old
  // revision.
  expect(await mutate(family, rename, revision + 1)).toMatchObject({ revision: revision + 1 });

  const again = { ...rename, name: 'Again' };
  // A refusal is an answer too, so it is not held for repeating: the same command passes below
  // with the current revision.
  await expect(mutate(family, again, revision)).rejects.toMatchObject({ status: 409 });
  await mutate(family, again, now().selected.revision);
  expect(now().selected.name).toBe('Again');
});

test('a change whose answer was lost is heard of, and made once', async () => {
  const { now, change, family, revision, path } = await withFamily();
  const invite = { type: 'invite', recipient: people[1].email, role: 'member' } as const;
  // `change` sends a command at most twice, so it takes two lost answers to make it fail; a single
  // loss, as further down, it gets over by itself.
  await service.fault({ path: `${path}/commands`, lose: 'after', times: 2 });
  await expect(change(family, invite)).rejects.toThrow();
  service.begin();
  expect(await change(family, invite)).toMatchObject({ revision: revision + 1 });
  expect(now().overview?.invitations).toHaveLength(1);
  // The invitation before this one was answered, so this is a new request and not a repeat, and
  // the service refuses it.
  await expect(change(family, invite)).rejects.toThrow('already a member or invited');

  await service.fault({ path: `${path}/commands`, lose: 'after' });
  const rename = { type: 'rename', name: 'Home' } as const;
  expect(await change(family, rename)).toMatchObject({ revision: revision + 2 });
});

test('an account whose creation lost its answer is created once', async () => {
  const { now, create, change, family } = await withFamily();
  // The tests share one service, so a name counted here must not be used for an account elsewhere.
  const named = (wanted: string) =>
    now().directory.workspaces.filter(({ name }) => name === wanted);
  await service.fault({ path: '/v1/workspaces', lose: 'after' });
  await create('family', 'Bergs');
  expect(named('Bergs')).toHaveLength(1);

  // Another account may be changed meanwhile.
  await service.fault({ path: '/v1/workspaces', lose: 'after', delayMs: 300 });
  // Not awaited yet, so the change below runs while this creation is still under way.
  const creation = create('family', 'Holms');
  await change(family, { type: 'rename', name: 'Home' });
  await creation;
  expect(named('Holms')).toHaveLength(1);

  // Naming the method spares the reads of the list, which share the path: only creations lose
  // their answers.
  await service.fault({ path: '/v1/workspaces', method: 'POST', lose: 'after', times: 2 });
  await create('business', 'Bakers');
  expect(named('Bakers')).toHaveLength(1);
  // Lost before the service acts, so no account exists, the caller hears of the failure, and the
  // next call makes the first one.
  await service.fault({ path: '/v1/workspaces', method: 'POST', lose: 'before', times: 2 });
  await expect(create('business', 'Florist')).rejects.toThrow('The connection broke before');
  await create('business', 'Florist');
  expect(named('Florist')).toHaveLength(1);
});

test('an account that was being created when the app ended is not created twice', async () => {
  const { follow, create, store } = await withFamily();
  const leave = follow();
  await service.fault({ path: '/v1/workspaces', lose: 'after', times: 1000 });
  const lost = create('business', 'Tailor');
  // Waits for the stage in which the creation is being checked, so that `leave` stops it there.
  while (!store.get().checkingCreation) await settle();
  leave();
  await expect(lost).rejects.toThrow();
  service.begin();

  // A second directory for the same account id plays the app after a restart.
  const { actions, store: anew } = (await import('./accountDirectory')).createAccountDirectory(
    maya,
    true,
  );
  const made = () => anew.get().directory.workspaces.filter(({ name }) => name === 'Tailor').length;
  await actions.create('business', 'Tailor');
  expect(made()).toBe(1);
  // The earlier creation has been accounted for by now, so the same kind and name ask for another
  // account.
  await actions.create('business', 'Tailor');
  expect(made()).toBe(2);
});

test('while it follows, a return to the foreground reads; afterwards nothing does', async () => {
  const { store, now, follow, refresh, revision, path } = await withFamily();
  const stop = follow();
  await refresh();
  const otherDevice = await signedIn(service.sandbox, 'maya');
  const command = { type: 'rename', name: 'Elsewhere' };
  await otherDevice.post(`${path}/commands`, {
    requestId: crypto.randomUUID(),
    expectedRevision: revision,
    command,
  });
  simulatedPhone.background();
  simulatedPhone.foreground();
  // Subscribing after the return is early enough, since no answer can arrive before this code
  // yields. The first change brings the list, which already has the new name.
  await new Promise<void>((resolve) => store.subscribe(resolve));
  expect(now().selected.name).toBe('Elsewhere');
  // This also outdates the foreground read, which may still be waiting for the overview, so it
  // can't replace the state held in `before`.
  stop();
  const before = store.get();
  await refresh();
  expect(store.get()).toBe(before);
});

test('views get the directory once the session is confirmed, and are left alone by an idle poll', async () => {
  const { SharedWorkspacesProvider, useSharedWorkspaces } =
    await import('./SharedWorkspacesProvider');
  const session = createStore({
    account: { id: maya, name: 'Maya' },
    serverAuthorized: false,
    personalDisplayPermit: null,
    signOut: async () => {},
    signOutOtherDevices: async () => {},
  });
  function SignedIn({ children }: PropsWithChildren) {
    const provider = createElement(SharedWorkspacesProvider, null, children);
    return createElement(AuthenticatedAccountContext, { value: useStore(session) }, provider);
  }
  service.begin();
  const hook = renderHook(useSharedWorkspaces, { wrapper: SignedIn });
  // Without a confirmed session `refresh` returns null before it sends anything, hence the empty
  // list of requests.
  await hook.current.refresh();
  expect([service.reached(), hook.current.contextKey]).toEqual([[], maya]);

  session.set((held) => ({ ...held, serverAuthorized: true }));
  while (!hook.current.settled) await settle();
  const { drawings } = hook;
  await hook.current.refresh();
  await settle();
  // The list was read twice, by the first poll of `follow` and by the refresh above, and the
  // second read caused no drawing.
  expect([service.times('/v1/workspaces'), hook.drawings]).toEqual([2, drawings]);

  session.set((held) => ({
    ...held,
    account: { id: 'other', name: 'Other' },
    serverAuthorized: false,
  }));
  await settle();
  // The new id remounted the provider's inner part with a fresh directory, which can't settle
  // while the session is unconfirmed.
  expect(hook.current).toMatchObject({ selectedId: 'other', settled: false });
  hook.unmount();
});
