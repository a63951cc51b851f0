/*
 * Exercises the snackbar queue through its exported functions, without rendering anything. Queue
 * and hosts are module state that outlives a test, so hosts are entered through a helper that
 * remembers their exits, and a cleanup empties both after each test.
 */
import {
  hostedSnackbar,
  performSnackbarAction,
  registerSnackbarHost,
  settleSnackbar,
  showOwnedSnackbar,
  showSnackbar,
} from './snackbarQueue';

const base = { inModal: false };
const modal = { inModal: true };
/**
 * Hosts are told apart by object identity, so the very object that was registered has to be asked.
 */
const shownBy = (host: { inModal: boolean }) => hostedSnackbar(host)?.message;

const leave: (() => void)[] = [];
const enter = (host: { inModal: boolean }) => {
  const exit = registerSnackbarHost(host);
  leave.push(exit);
  return exit;
};

// Old hosts go first, since a modal left behind would outrank base and hide what is still queued.
// With base alone, the loop settles the oldest entry until none is left.
afterEach(() => {
  for (const exit of leave.splice(0)) exit();
  enter(base);
  for (let entry = hostedSnackbar(base); entry; entry = hostedSnackbar(base)) {
    settleSnackbar(entry.id);
  }
  leave.splice(0).forEach((exit) => exit());
});

test('notices wait for a host, and then for one another', () => {
  showSnackbar({ message: 'first' });
  showSnackbar({ message: 'second' });
  enter(base);
  expect(shownBy(base)).toBe('first');
  settleSnackbar(hostedSnackbar(base)!.id);
  expect(shownBy(base)).toBe('second');
});

test('the newest host of a modal shows the notice, and gives it back when it goes', () => {
  const deeper = { inModal: true };
  enter(modal);
  const exit = enter(deeper);
  // Base is now the newest host of all, yet it gets nothing while any modal host is registered.
  enter(base);
  showSnackbar({ message: 'notice' });
  expect([base, modal, deeper].map(shownBy)).toEqual([undefined, undefined, 'notice']);
  exit();
  expect([base, modal].map(shownBy)).toEqual([undefined, 'notice']);
});

test('a notice that its owner withdraws is dismissed once', () => {
  const onDismiss = jest.fn();
  const withdraw = showOwnedSnackbar({ message: 'saving', onDismiss });
  // Nobody hosts the notice yet: withdrawing works on the queue alone.
  withdraw();
  withdraw();
  enter(base);
  expect(shownBy(base)).toBeUndefined();
  expect(onDismiss).toHaveBeenCalledTimes(1);
});

test('an action runs once, even where a modal has taken the notice over', () => {
  const steps: string[] = [];
  enter(base);
  showSnackbar({
    message: 'Follow-up done.',
    action: { label: 'Undo', onPress: () => steps.push('undo') },
    onDismiss: () => steps.push('dismissed'),
  });
  const { id } = hostedSnackbar(base)!;
  enter(modal);
  expect(shownBy(modal)).toBe('Follow-up done.');
  performSnackbarAction(id);
  expect(shownBy(modal)).toBeUndefined();
  performSnackbarAction(id);
  // The order is part of the check: the action runs first, and settling, which calls onDismiss,
  // follows. The second call finds no entry and adds no step.
  expect(steps).toEqual(['undo', 'dismissed']);
});

test('an action that fails still ends its notice', () => {
  enter(base);
  showSnackbar({
    message: 'Not sent',
    action: {
      label: 'Try again',
      onPress: () => {
        throw new Error('offline');
      },
    },
  });
  // The error reaches the caller, but the entry is settled on the way out, so the same action
  // isn't offered again.
  expect(() => performSnackbarAction(hostedSnackbar(base)!.id)).toThrow('offline');
  expect(shownBy(base)).toBeUndefined();
});
