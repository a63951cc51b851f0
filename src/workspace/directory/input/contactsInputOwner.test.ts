/*
 * Checks which events of a native search field the owner lets through, and when it stops
 * listening. The helper attaches one view and keeps its first stamp, so a test can change a single
 * field, attach a second view or revoke a condition and see whether the snapshot moves. Dropped
 * events are recognised by the snapshot being the same object as before.
 */
import { createContactsInputOwner } from './contactsInputOwner';
import { emptyContactsInputState } from './contactsInputRecords';

function attached(nativeTag: number | null = 7) {
  const world = { selected: true, permitted: true };
  const owner = createContactsInputOwner({
    permit: { ownerAccountId: 'maya', isCurrent: () => world.permitted },
    accountId: 'maya',
    scope: 'scope',
    // Both conditions read `world` at each call, so a test can switch them after the owner was
    // made.
    isSelected: () => world.selected,
    createTicket: () => 'input',
  });
  const renderer = { view: { nativeTag }, ticket: 'first' };
  owner.attach(renderer);
  // Taken once: after another attachment `send` still speaks with this old stamp.
  const stamp = owner.getNativeBinding();
  const typed = { eventSequence: 5, query: 'ann', favoritesOnly: false, editing: true };
  const send = (fields: object = {}) => {
    // `fields` come last, so they can spoil the stamp as well as the content.
    owner.accept(renderer, { ...stamp, ...typed, ...fields });
    return owner.getSnapshot();
  };
  return { world, owner, renderer, stamp, send };
}

// A given filter wins over `favoritesOnly`. The last case has 200 characters after the colon, a
// line break among them, and passes; 201 are dropped in the next test.
test.each([
  [{}, 'all'],
  [{ favoritesOnly: true }, 'favorites'],
  [{ favoritesOnly: true, filter: 'follow-up' }, 'follow-up'],
  [{ filter: `group:\n${'g'.repeat(199)}` }, `group:\n${'g'.repeat(199)}`],
])('event %# is accepted', (fields, filter) => {
  expect(attached().send(fields)).toMatchObject({ managed: true, query: 'ann', filter });
});

test.each([
  { nativeTag: 8 },
  { inputTicket: 'other' },
  { inputGeneration: 0 },
  { rendererTicket: 'other' },
  { scope: 'other' },
  { eventSequence: 5 },
  { eventSequence: 6.5 },
  { query: 1 },
  { editing: undefined },
  { filter: null },
  { filter: 'group:' },
  { filter: `group:${'g'.repeat(201)}` },
])('event %# is dropped', (fields) => {
  const it = attached();
  const before = it.send();
  // Sequence 6 would be accepted after 5, so the changed field alone causes the drop; the two
  // sequence cases override the 6.
  expect(it.send({ eventSequence: 6, ...fields })).toBe(before);
});

test('a view that mounts again starts over, and its earlier self can neither speak nor detach', () => {
  const it = attached();
  it.send();
  // The tag is the same as before; the view object and the ticket are new.
  it.owner.attach({ view: { nativeTag: 7 }, ticket: 'second' });
  it.owner.detach(it.renderer);
  const event = { eventSequence: 1, query: 'ben', favoritesOnly: false, editing: false };
  // The new ticket on the old stamp is not enough, since attaching again has raised the
  // generation.
  it.owner.reconcile({ ...it.stamp, rendererTicket: 'second', ...event });
  expect(it.send({ eventSequence: 9 })).toEqual({ ...emptyContactsInputState, managed: true });

  // Sequence 1 is taken although the earlier view had reached 5, because attaching starts the
  // state over.
  it.owner.reconcile({ ...it.owner.getNativeBinding(), ...event });
  expect(it.owner.getSnapshot().query).toBe('ben');
});

test('the first tag that a view has is the one that counts', () => {
  const it = attached(null);
  expect(it.stamp).toBeUndefined();
  it.renderer.view.nativeTag = 3;
  expect(it.owner.getNativeBinding()).toMatchObject({ nativeTag: 3 });
  // The tag 3 was pinned by the binding just read, so another one on the same view gives no
  // binding.
  it.renderer.view.nativeTag = 4;
  expect(it.owner.getNativeBinding()).toBeUndefined();
});

test.each(['selected', 'permitted'] as const)('once it was not %s, it stays dead', (condition) => {
  const it = attached();
  it.send();
  it.world[condition] = false;
  // This look is what ends it: the owner notices a lost condition only when asked while it is
  // false.
  expect(it.owner.getSnapshot()).toBe(emptyContactsInputState);
  it.world[condition] = true;
  // Attaching again cannot revive it, so the event below finds no attached view.
  it.owner.attach(it.renderer);
  expect(it.send({ eventSequence: 6 })).toBe(emptyContactsInputState);
});
