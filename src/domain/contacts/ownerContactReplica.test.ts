/*
 * Checks the guard for contact entries: further fields do no harm, but each of the four texts must
 * be there as a string.
 */
import { isOwnerContactReplicaRecord } from './ownerContactReplica';

test.each([
  [{ id: '1', name: 'Ada', detail: '', source: 'manual', more: 1 }, true],
  [{ id: '1', name: 'Ada', source: 'manual' }, false],
  [{ id: '1', name: 'Ada', detail: 5, source: 'manual' }, false],
  [null, false],
  [[], false],
])('%j as a contact entry: %s', (value, expected) => {
  expect(isOwnerContactReplicaRecord(value)).toBe(expected);
});
