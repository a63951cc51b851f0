/*
 * Pins when a change between two reports becomes news for the owner, how long that news stays
 * current, and how it is marked as read. Each observation takes the previous order and a fresh
 * report built from the fixture, which carries no updates of its own. Earlier updates and the read
 * mark must therefore come across from the previous order.
 */
import type { PortOrder } from './portOrder';
import { portOrder } from './portOrder.fixture';
import {
  acknowledgePortUpdates,
  currentPortUpdate,
  observePortUpdates,
  unreadPortUpdates,
} from './portUpdates';

/**
 * Descriptions stay empty so that only the codes can make two lists differ.
 */
const reasons = (...codes: string[]) => codes.map((code) => ({ code, description: '' }));
const date = (focAt: string) => ({ status: 'foc-date-confirmed', focAt }) as const;
const exception = { status: 'exception', reasons: reasons('PIN', 'NAME') } as const;

// Reordered reasons are no news, but an added code is. 17:00+02:00 is the same instant as 15:00Z,
// so that date counts as unchanged, and "soon" is not announced until a readable date replaces it.
test.each<[Partial<PortOrder> | undefined, Partial<PortOrder>, string | undefined]>([
  [{}, exception, 'needs-attention'],
  [exception, { ...exception, reasons: reasons('NAME', 'PIN') }, undefined],
  [exception, { ...exception, reasons: reasons('NAME', 'PIN', 'LOA') }, 'needs-attention'],
  [{}, date('soon'), undefined],
  [date('soon'), date('2026-10-07T15:00:00Z'), 'foc-confirmed'],
  [date('2026-10-07T15:00:00Z'), date('2026-10-07T17:00:00+02:00'), undefined],
  [date('2026-10-07T15:00:00Z'), date('2026-10-08T15:00:00Z'), 'foc-confirmed'],
  [undefined, { status: 'ported' }, 'completed'],
  [{ status: 'ported' }, { status: 'ported' }, undefined],
  [{}, { status: 'failed' }, 'failed'],
  [{}, { status: 'failed', releasedAt: 5 }, undefined],
  [{}, { status: 'submitted' }, undefined],
])('from %j to %j the owner hears: %s', (previous, reported, kind) => {
  // Undefined stands for a first sight of the transfer, whereas an empty object becomes the plain
  // draft.
  const before = previous && portOrder(previous);
  const { updates } = observePortUpdates(before, portOrder(reported), 9);
  const focAt = kind === 'foc-confirmed' ? { focAt: reported.focAt } : {};
  // Without news the list is expected to be undefined, not empty.
  expect(updates).toEqual(kind && [{ sequence: 1, kind, at: 9, ...focAt }]);
});

test('an update holds until the transfer has moved on', () => {
  const order = observePortUpdates(undefined, portOrder(exception), 1);
  expect(currentPortUpdate(order)).toMatchObject({ kind: 'needs-attention' });
  // A pending command hides the request for attention, as the owner has already answered it.
  expect(currentPortUpdate({ ...order, pendingCommandId: 'correction' })).toBeUndefined();
  const sentAgain = observePortUpdates(order, portOrder({ status: 'in-process' }), 2);
  expect(currentPortUpdate(sentAgain)).toBeUndefined();
  const dated = observePortUpdates(sentAgain, portOrder(date('2026-10-07T15:00:00Z')), 3);
  expect(currentPortUpdate(dated)).toMatchObject({ kind: 'foc-confirmed' });
});

test('updates stay unread until one at or after them is acknowledged', () => {
  // The position serves as the time. The second exception is news again because "submitted" came
  // between, which gives updates 1, 2 and 3.
  const reports = [exception, { status: 'submitted' }, exception, { status: 'ported' }] as const;
  const order = reports.reduce<PortOrder>(
    (previous, report, at) => observePortUpdates(previous, portOrder(report), at),
    portOrder(),
  );
  const unread = (read: PortOrder) => unreadPortUpdates(read).map(({ sequence }) => sequence);
  expect(unread(order)).toEqual([1, 2, 3]);
  const read = acknowledgePortUpdates(order, 2);
  expect(unread(read)).toEqual([3]);
  // Acknowledging an older update returns the very same object, so the mark never moves back from
  // 2 to 1.
  expect(acknowledgePortUpdates(read, 1)).toBe(read);
  // A repeated "ported" report adds nothing and keeps the read mark.
  expect(unread(observePortUpdates(read, portOrder({ status: 'ported' }), 9))).toEqual([3]);
  expect(() => acknowledgePortUpdates(order, 9)).toThrow(
    expect.objectContaining({ message: 'This transfer update is not available.' }),
  );
});
