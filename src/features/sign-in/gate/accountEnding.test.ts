/*
 * Runs createAccountEnding against a fake device and checks which accounts are wiped and what
 * record is left. The device collects wiped ids and the last record in memory, and accounts in
 * `broken` make the wipe throw. Awaiting `settled()` lets queued promise callbacks run, so a test
 * can look at work that nobody hands it a promise for.
 */
import { setImmediate as settled } from 'node:timers/promises';
import { createAccountEnding, type DeviceAccountRecord } from './accountEnding';

const nobody: DeviceAccountRecord = { held: null, pending: [] };

/** An ending on a device with a record of the last run; `broken` accounts can't be wiped. */
function device(launch: Promise<DeviceAccountRecord> | DeviceAccountRecord = nobody) {
  const wiped: string[] = [];
  const broken = new Set<string>();
  const stored: { record?: DeviceAccountRecord } = {};
  const ending = createAccountEnding({
    launch: Promise.resolve(launch),
    remember: async (record) => {
      stored.record = record;
    },
    end: async (accountId) => {
      if (broken.has(accountId)) throw new Error('The disk is full.');
      wiped.push(accountId);
    },
  });
  return { ...ending, wiped, broken, stored };
}

test('an account is wiped when its sign-out has succeeded, not before', async () => {
  const { show, end, wiped, stored } = device();
  show('a');
  let succeed = () => {};
  const ended = end(new Promise<void>((resolve) => (succeed = resolve)));
  await settled();
  // While the sign-out is open, the account is recorded as held and not as pending, so a restart
  // at this point wouldn't wipe it.
  expect([wiped, stored.record]).toEqual([[], { held: 'a', pending: [] }]);
  succeed();
  await ended;
  expect([wiped, stored.record]).toEqual([['a'], nobody]);
});

test('a failed sign-out wipes nothing; whoever comes next replaces the account', async () => {
  const { show, end, wiped, stored } = device();
  show('a');
  await end(Promise.reject(new Error('offline')));
  // The failed sign-out puts 'a' back as the account shown, which is why show('b') then finds
  // somebody to replace.
  expect([wiped, stored.record]).toEqual([[], { held: 'a', pending: [] }]);
  show('b');
  await settled();
  expect([wiped, stored.record]).toEqual([['a'], { held: 'b', pending: [] }]);
});

test('an account that is replaced without a sign-out leaves nothing behind', async () => {
  const { show, wiped } = device();
  await settled();
  show('a');
  show('b');
  await settled();
  expect(wiped).toEqual(['a']);
});

test('an account that comes back during its sign-out stays', async () => {
  const { show, end, wiped } = device();
  show('a');
  const ended = end(settled());
  // Marks the open claim as returned, so the sign-out that succeeds afterwards no longer leads to
  // a wipe.
  show('a');
  await ended;
  expect(wiped).toEqual([]);
});

test('a wipe that fails is tried again when the next account comes', async () => {
  const { show, end, wiped, broken, stored } = device();
  broken.add('a');
  show('a');
  await end();
  // end() resolves although the wipe threw; the account stays in pending, and that is what the
  // next show() works off.
  expect([wiped, stored.record]).toEqual([[], { held: null, pending: ['a'] }]);
  broken.clear();
  show('b');
  await settled();
  expect([wiped, stored.record]).toEqual([['a'], { held: 'b', pending: [] }]);
});

describe('after a restart', () => {
  const left = { held: 'a', pending: ['b'] };

  test.each([
    ['the same account is shown', ['a'], ['b']],
    ['another account is shown', ['c'], ['b', 'a']],
    ['nobody is shown yet', [], []],
  ])('%s', async (_, shown, expected) => {
    // show() runs before the launch record is read. With 'c' shown, the held 'a' joins the pending
    // 'b'; with nobody shown, 'a' is held again and 'b' waits.
    const { show, wiped } = device(left);
    shown.forEach((accountId) => show(accountId));
    await settled();
    expect(wiped.toSorted()).toEqual(expected.toSorted());
  });

  test('the service knows no session before the record is read', async () => {
    // The record arrives a turn late, so end() is called before anybody is known and has to claim
    // 'a' once it is read.
    const { end, wiped, stored } = device(settled(left));
    await end();
    expect(wiped.toSorted()).toEqual(['a', 'b']);
    expect(stored.record).toEqual(nobody);
  });

  test('a record that cannot be read is not overwritten', async () => {
    const { show, end, wiped, stored } = device(Promise.reject(new Error('unreadable')));
    await settled();
    show('a');
    await end();
    // The wipe still happens, but remember is never called, hence undefined.
    expect([wiped, stored.record]).toEqual([['a'], undefined]);
  });
});
