/*
 * Drives the store with publications and checks which snapshots are renewed, which listeners are
 * told and which actions get through. `published` accepts a first publication before it
 * subscribes, so `told` holds only what later offers cause. A press carries what is shown at that
 * moment, unless the test overrides a field, and `acted` records the callbacks that were reached.
 */
import { contact, publication } from '../directory.fixture';
import { createContactDirectoryDerivations } from '../rows/directoryDerivations';
import type { DirectoryPublication } from './directoryRecords';
import { createWorkspacePresentation } from './workspacePresentation';

const { favorites } = publication();

function published(fields: Partial<DirectoryPublication> = {}) {
  const acted: unknown[][] = [];
  const record = (name: string) => (given?: unknown) => void acted.push([name, given]);
  const actions = {
    select: record('select'),
    call: record('call'),
    import: record('import'),
    restore: record('restore'),
    settings: record('settings'),
    retryFavorites: record('retry'),
  };
  const store = createWorkspacePresentation();
  let offered = publication({ actions, ...fields });
  store.accept(offered);
  const told: string[] = [];
  store.controls.subscribe(() => told.push('controls'));
  store.directory.subscribe(() => told.push('rows'));
  // Both snapshots have an `acceptedSequence`; the directory's is spread last and wins.
  const shown = () => ({ ...store.controls.getSnapshot(), ...store.directory.getSnapshot() });
  return {
    store,
    acted,
    told,
    shown,
    // Offers add up: each is laid over the one before, so a field changed earlier stays changed.
    offer: (changed: Partial<DirectoryPublication>) =>
      store.accept((offered = { ...offered, ...changed })),
    // The event is spread last, so a test can make a single field stale or malformed while the
    // others stay current.
    press: (event: object) =>
      store.actions.dispatchNative({ ...shown(), queryGeneration: 0, ...event }),
  };
}

// The columns after the change are the listeners told, in order, and the two sequences afterwards.
// A new name or star tells the controls too, because they carry the new `acceptedSequence`, yet
// their own `controlsSequence` stays at 1.
test.each<[string, Partial<DirectoryPublication>, string[], number, number]>([
  ['nothing', {}, [], 1, 1],
  ['a note', { contacts: [contact(1, { note: 'New' }), contact(2)] }, [], 1, 1],
  ['importing', { importing: true }, ['controls'], 1, 2],
  ['a name', { contacts: [contact(1, { name: 'Ann' }), contact(2)] }, ['rows', 'controls'], 2, 1],
  ['a star', { favorites: { ...favorites, ids: ['c1'] } }, ['rows', 'controls'], 2, 1],
  ['a contact', { contacts: [contact(3), contact(1), contact(2)] }, ['rows', 'controls'], 2, 2],
])(
  'a change of %s renews only what shows it',
  (_, change, told, acceptedSequence, controlsSequence) => {
    const it = published();
    // This contact comes last in every case. When a third one is put in front, its row moves from
    // place 1 to place 2 and must still be the same object.
    const untouched = it.shown().rows[1];
    it.offer(change);
    expect(it.told).toEqual(told);
    expect(it.store.controls.getSnapshot()).toMatchObject({ acceptedSequence, controlsSequence });
    expect(it.shown().acceptedSequence).toBe(acceptedSequence);
    expect(it.shown().rows.at(-1)).toBe(untouched);
  },
);

test('a row that its marks show to have changed is replaced without its numbers being written', () => {
  const numbers = jest.fn(() => ['+12025550101']);
  // A getter stands in for the plain field, so any reading of the numbers is counted by the mock.
  const watched = Object.defineProperty(contact(1), 'vizezNumbers', { get: numbers });
  const directoryDerivations = createContactDirectoryDerivations();
  const it = published({ contacts: [watched], directoryDerivations });
  it.offer({ favorites: { ...favorites, ids: ['c1'] } });
  // Proves that the row was really replaced; without this, the next check would also pass if
  // nothing had been done.
  expect(it.shown().rows[0]?.favorite).toBe(true);
  expect(numbers).not.toHaveBeenCalled();
});

test('a new activation shares no row with the old, and refuses its actions', () => {
  const it = published();
  const old = it.shown();
  it.offer({ activation: { scope: 'scope', epoch: 'directory-2' } });
  // The contacts offered are the same objects as before, so only the new epoch keeps their rows
  // from being reused.
  expect(it.shown().rows[0]).not.toBe(old.rows[0]);
  expect(it.store.actions.dispatch({ ...old, action: 'import' })).toBe(false);
  expect(it.store.actions.dispatch({ ...it.shown(), action: 'import' })).toBe(true);
});

// Favorites without a value hold the rows back as unready contacts do, with another text once
// there is an error. A blank account name counts as none, hence "this account".
test.each<[Partial<DirectoryPublication>, string]>([
  [{ displayReady: false }, 'Loading contacts…'],
  [{ favorites: { ...favorites, hasValue: false } }, 'Loading favorites…'],
  [
    { favorites: { ...favorites, hasValue: false, error: 'No.' } },
    'Favorites could not be loaded. Retry to show your contacts.',
  ],
  [{ personal: false, accountName: ' ', contacts: [] }, 'Add a contact to this account.'],
])('with %j there are no rows', (fields, emptyMessage) => {
  expect(published(fields).shown()).toMatchObject({ rows: [], contactCount: 0, emptyMessage });
});

test('an action gets the contact as it is now, and restores the favorites that were named', () => {
  // No contact has the id "gone", so only c2 is named and later restored.
  const it = published({ favorites: { ...favorites, legacyIds: ['gone', 'c2'] } });
  const edited = contact(1, { note: 'New' });
  // A note isn't shown in a row, so the rows stay as they are, but the call must still get the
  // edited contact.
  it.offer({ contacts: [edited, contact(2)] });
  expect(it.shown().legacyNames).toEqual(['Person 2']);
  expect([it.press({ action: 'call', id: 'c1' }), it.press({ action: 'restore' })]).toEqual([
    true,
    true,
  ]);
  expect(it.acted).toEqual([
    ['call', edited],
    ['restore', ['c2']],
  ]);

  // Somebody else of the same name is another thing to restore.
  const { controlsSequence } = it.shown();
  // The legacy ids go from c2 to "gone" while the name stays "Person 2". `accept` compares the ids
  // as well as the controls, so the sequence rises and the press with the earlier number is
  // refused.
  it.offer({ contacts: [edited, contact(2, { id: 'gone' })] });
  expect(it.press({ action: 'restore', controlsSequence })).toBe(false);
});

const select = { action: 'select', id: 'c1' };

// The first item is laid over an otherwise current event; the second, if given, changes the
// publication that the store starts from.
test.each<[object, Partial<DirectoryPublication>?]>([
  [{ ...select, protocolVersion: 1 }],
  [{ ...select, scope: 'other' }],
  [{ ...select, acceptedSequence: 0 }],
  [{ ...select, queryGeneration: -1 }],
  [{ ...select, queryGeneration: '0' }],
  [{ ...select, id: 'c9' }],
  [{ ...select, action: 'message' }],
  [{ action: 'retryFavorites' }],
  [{ action: 'import', controlsSequence: 0 }],
  [{ action: 'restore' }],
  [{ action: 'import' }, { importing: true }],
  [{ action: 'import' }, { personal: false }],
  [{ action: 'settings' }, { personal: false }],
  [select, { favorites: { ...favorites, ready: false } }],
  [select, { activation: { scope: 'scope', epoch: 'e', source: { isCurrent: () => false } } }],
])('%j is refused (%#)', (...[event, fields]) => {
  const it = published(fields);
  expect(it.press(event)).toBe(false);
  // A refusal must also leave the callbacks alone, which the returned `false` doesn't show by
  // itself.
  expect(it.acted).toEqual([]);
});

test('once deactivated it keeps its rows and does nothing', () => {
  const it = published();
  // Checked before deactivating too, so that the later `false` can only come from `deactivate`.
  expect(it.store.isDirectoryCurrent(it.store.directory.getSnapshot())).toBe(true);
  it.store.deactivate();
  // Called directly, not dispatched, so this way in has to do nothing by itself; `acted` below
  // shows whether it did.
  it.store.actions.retryFavorites();
  expect(it.store.isDirectoryCurrent(it.store.directory.getSnapshot())).toBe(false);
  expect([it.press(select), it.acted, it.shown().rows.length]).toEqual([false, [], 2]);
});
