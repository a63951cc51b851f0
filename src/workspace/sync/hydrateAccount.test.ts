/*
 * Checks that a hydration can be left at any point. A phone context is built from real stores and
 * trackers with a few empty callbacks, and a saved copy is written for its account.
 * `hydrateAccount` is then run again and again, each time left one microtask later than before.
 */
import { accountWorkspaceIdentity, createPendingCommands, openSavedWorkspace } from '@/data';
import { createStore } from '@/state';
import { settled } from '@/state/renderHook.fixture';
import { createCallTracking } from '@/voice/tracking/voiceCallTracker';
import { createScreening } from '../contacts/screening/useScreeningState';
import { createLocalNumberDiscovery } from '../numbers/draft/localNumberDiscovery';
import { createNumberPurchaseChecks } from '../numbers/purchase/numberPurchaseChecks';
import { createServiceNotices } from '../session/serviceNotices';
import { createWorkspaceFeed } from '../session/workspaceFeed';
import { createConnectionRefs } from './connectionRefs';
import { hydrateAccount } from './hydrateAccount';
import { savedWorkspaceRules } from './saved-copy/savedWorkspaceRules';
import { createWorkspaceSetters, initialWorkspaceState } from './workspaceState';

const accountId = 'account-maya';

/** What a starting phone reads its saved copy into. */
function startingPhone() {
  const state = createStore(initialWorkspaceState);
  const refs = createConnectionRefs();
  const local = createLocalNumberDiscovery();
  let hydrated: string | null = null;
  const context = {
    accountId,
    refs,
    setters: createWorkspaceSetters(state),
    feed: createWorkspaceFeed(),
    tracker: createCallTracking(() => {}).tracker,
    session: {
      currentAccountId: { current: accountId },
      notices: createServiceNotices(
        () => {},
        () => {},
      ),
      pending: createPendingCommands(() => 'request'),
      resetAccount() {},
      setError() {},
      setHydratedAccountId: (id: string | null) => void (hydrated = id),
    },
    numbers: { local, purchases: createNumberPurchaseChecks(), setPendingSync() {} },
    screening: createScreening(),
  };
  // Gathers the four places where a run leaves its results: the state, the hydrated account, the
  // cache writer and the number choices.
  const held = () => ({
    state: state.get(),
    hydrated,
    writes: refs.cacheWriter !== null,
    hasChoices: local.current() !== null,
  });
  return { context, held };
}

test('a phone that is left while its saved copy is read, at whatever step, takes nothing more', async () => {
  const identity = await accountWorkspaceIdentity({ accountId });
  const saved = openSavedWorkspace(identity, savedWorkspaceRules(accountId));
  await saved.write({ selectedLineId: 'line-2', deviceContacts: [], sourceContacts: [] });

  let steps = 0;
  // Round 0 leaves at once, round 1 after one microtask, and so on, until a round gets far enough
  // for `loading` to be false. Each round has a fresh phone.
  for (let loading = true; loading; steps += 1) {
    const { context, held } = startingPhone();
    const leave = hydrateAccount(context);
    for (let step = 0; step < steps; step += 1) await Promise.resolve();
    const before = held();
    leave();
    // Whatever is still under way gets time to finish here. A step that forgot to ask whether the
    // run is live would show as a difference from `before`.
    await settled();
    expect(held()).toEqual(before);
    ({ loading } = before.state);
    if (!loading) expect(before.state).toMatchObject({ hydrationState: 'cached' });
  }
  // More than ten rounds show that the run was cut at many points; one that ended at once would
  // prove little.
  expect(steps).toBeGreaterThan(10);
});
