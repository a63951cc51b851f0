/*
 * Tests how saves made from a contact's card wait, fail, are tried again and are undone, and which
 * snackbar the owner sees meanwhile. Each test gives a slowSave to a hook or to
 * markAsDifferentPeople, acts as the owner would, and then ends the waiting saves one by one as
 * saved or refused. The assertions between those steps matter as much as the last ones, because
 * they pin what is shown while a save is under way.
 */
import type { CallFollowUp } from '@/domain';
import { watchSnackbars } from '@/features/settings-kit/saves.fixture';
import { renderHook, settled } from '@/state/renderHook.fixture';
import type { CardFollowUp } from './contactCard';
import { markAsDifferentPeople } from './contactChanges';
import { useFollowUpChecks } from './useFollowUpChecks';
import { useGroupMembership } from './useGroupMembership';

const snackbars = watchSnackbars();

/** A save that ends when the test says so. */
function slowSave() {
  // One entry for each save under way, oldest first; end takes from the front.
  const ends: ((saved: boolean) => void)[] = [];
  const save = jest.fn(
    (..._given: unknown[]) =>
      new Promise<void>((resolve, reject) => {
        ends.push((saved) => (saved ? resolve() : reject(new Error('Refused.'))));
      }),
  );
  async function end(saved: boolean) {
    // The first wait lets a queued save start and add its entry, and the second lets its result
    // reach the hook. With no save waiting, end changes nothing.
    await settled();
    ends.shift()?.(saved);
    await settled();
  }
  return { save, end };
}

test("a group's saves wait for each other, and only the last tap's failure is told", async () => {
  const { save, end } = slowSave();
  const model = { groups: [{ id: 'vip', name: 'Clients', member: false }] };
  const card = { contact: { id: 'tom' }, model, actions: { setGroup: save } };
  const groups = renderHook(() => useGroupMembership(card));
  // The taps ask for on, off and on. The first save is still open, so the other two have to wait.
  for (let taps = 0; taps < 3; taps += 1) {
    groups.current.toggle('vip');
    await settled();
  }
  expect(save.mock.calls).toEqual([['vip', true]]);
  await end(false);
  await end(true);
  // The first save was refused and the second succeeded, but the third still wants the group on.
  // So the name stays, and the first failure is not told.
  expect(groups.current.names).toEqual(['Clients']);
  expect(snackbars.shown()).toBeUndefined();

  await end(false);
  expect(groups.current.ticked).toEqual([]);
  // The last save has failed, which takes the tick back. Pressing the snackbar's action asks for
  // on again, the fourth call below.
  await snackbars.press();
  await settled();
  expect(groups.current.ticked).toEqual(['vip']);
  expect(save.mock.calls.map(([, on]) => on)).toEqual([true, false, true, true]);

  await end(false);
  expect(snackbars.shown()?.action?.label).toBe('Try again');
  groups.current.toggle('vip');
  expect(snackbars.shown()).toBeUndefined();
});

test('a group’s failure is taken back once the contact is where it was wanted', async () => {
  const { save, end } = slowSave();
  const card = (member: boolean) => ({
    contact: { id: 'tom' },
    model: { groups: [{ id: 'vip', name: 'Clients', member }] },
    actions: { setGroup: save },
  });
  const groups = renderHook(useGroupMembership, { props: card(false) });
  groups.current.toggle('vip');
  await end(false);
  // A render that still shows the contact outside the group keeps the failure on screen; the next
  // one, with the contact in it, takes the failure back.
  groups.rerender(card(false));
  expect(snackbars.shown()?.message).toBe("Couldn't save that.");
  groups.rerender(card(true));
  expect(snackbars.shown()).toBeUndefined();
});

test('a follow-up is saved once at a time, never offline, and undone over the next revision', async () => {
  const { save, end } = slowSave();
  const item = { done: false, followUp: { callId: 'c', text: 'Do', revision: 4 } } as CardFollowUp;
  const phone = (connected: boolean, revision = 4) => ({
    connected,
    followUps: [{ ...item.followUp, revision }],
  });
  const checks = renderHook((props: ReturnType<typeof phone>) => useFollowUpChecks(props, save), {
    props: phone(false),
  });
  // Offline, this tap is dropped and not kept for later. Of the two taps after reconnecting, the
  // second finds a save under way and is dropped too, so one call is made.
  checks.current.toggle(item);
  checks.rerender(phone(true));
  checks.current.toggle(item);
  checks.current.toggle(item);
  await settled();
  expect([...checks.current.checking]).toEqual([['c', true]]);
  await end(true);
  await snackbars.press();
  await end(false);
  // The undo goes out with revision 5, one above the 4 just saved, although the props still say 4.
  expect(save.mock.calls).toEqual([
    ['c', 'Do', 'done', 4],
    ['c', 'Do', 'pending', 5],
  ]);
  expect(checks.current.checking.size).toBe(0);
  expect(snackbars.shown()?.message).toBe("Couldn't save that.");
  // Another device has changed it meanwhile.
  checks.rerender(phone(true, 9));
  // The retry takes the newer revision 9 from the props instead of repeating 5.
  await snackbars.press();
  expect(save).toHaveBeenLastCalledWith('c', 'Do', 'pending', 9);
  await end(false);
  checks.current.toggle(item);
  expect(snackbars.shown()).toBeUndefined();
});

test('"Follow-up done" goes once the owner has taken its tick away', async () => {
  const { save, end } = slowSave();
  const followUp = { callId: 'c', text: 'Do', revision: 4 };
  const checks = renderHook(() =>
    useFollowUpChecks({ connected: true, followUps: [followUp as CallFollowUp] }, save),
  );
  checks.current.toggle({ followUp, done: false } as CardFollowUp);
  await end(true);
  expect(snackbars.shown()?.message).toBe('Follow-up done.');
  // Taking the tick away withdraws the message at once, before the new save has ended.
  checks.current.toggle({ followUp, done: true } as CardFollowUp);
  expect(snackbars.shown()).toBeUndefined();
});

test('a mark is withdrawn only once its undo has succeeded', async () => {
  const { save: undo, end } = slowSave();
  const onMarked = jest.fn();
  // The marking resolves to its own undo, which the snackbar's action then runs.
  await markAsDifferentPeople(async () => undo, onMarked);
  await snackbars.press();
  await end(false);
  // The refused undo has not reported false, so the mark still stands and the undo can be pressed
  // again.
  expect(onMarked.mock.calls).toEqual([[true]]);
  expect(snackbars.shown()?.message).toBe('Contact change could not be saved. Try again.');
  await snackbars.press();
  await end(true);
  expect(onMarked.mock.calls).toEqual([[true], [false]]);
});
