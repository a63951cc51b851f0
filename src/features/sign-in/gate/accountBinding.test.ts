/*
 * Checks when a stored binding may stand for an account, when a bound account may be shown, and
 * how often a write is tried.
 */
import { boundNativeAccount, persistBinding, visibleBoundAccount } from './accountBinding';

const now = 1000;
const digest = 'a'.repeat(64);
const account = { id: 'maya', name: '', vizezNumber: '+12025550191' };
/**
 * Expires one millisecond after `now`, the shortest time that still holds.
 */
const binding = {
  version: 1,
  account,
  sessionId: 's',
  sessionExpiresAt: 1001,
  tokenDigest: digest,
};

test('a binding holds for its credential and its session alone', () => {
  const read = (change: object, of = digest) =>
    boundNativeAccount(JSON.stringify({ ...binding, ...change }), of, now);
  expect(read({})).toEqual(account);
  // An expiry equal to `now` is already over. The digest in capitals matches its binding, yet
  // fails because lowercase digits are required.
  const broken = [
    read({ version: 2 }),
    read({ sessionExpiresAt: now }),
    read({ sessionId: '' }),
    read({ account: { ...account, vizezNumber: null } }),
    read({}, 'b'.repeat(64)),
    read({ tokenDigest: digest.toUpperCase() }, digest.toUpperCase()),
    boundNativeAccount('{', digest, now),
    boundNativeAccount(null, digest, now),
  ];
  expect(broken).toEqual(broken.map(() => null));
});

test('a bound account shows until the credential or the session names another', () => {
  // An undefined session id means no answer yet, which doesn't contradict the binding.
  expect(visibleBoundAccount(account, 't', 't', undefined, true)).toBe(account);
  expect(visibleBoundAccount(account, 't', 't', 'maya', true)).toBe(account);
  expect(visibleBoundAccount(account, 't', 't', 'jonas', true)).toBeNull();
  expect(visibleBoundAccount(account, 't', 'other', undefined, true)).toBeNull();
  expect(visibleBoundAccount(account, 't', 't', undefined, false)).toBeNull();
});

test('a refused write is tried three times, and not once more than it is wanted', async () => {
  const waits: number[] = [];
  const wait = async (ms: number) => void waits.push(ms);
  const write = jest.fn(async () => null);
  expect(await persistBinding(write, () => true, wait)).toBeNull();
  // The waits are 150 × 1 and 150 × 2, and the third refusal ends without one.
  expect([write.mock.calls.length, waits]).toEqual([3, [150, 300]]);
  // Two waits are recorded, so one more write runs. Its wait makes three, and the loop ends with
  // undefined.
  expect(await persistBinding(write, () => waits.length < 3, wait)).toBeUndefined();
  expect(write).toHaveBeenCalledTimes(4);
});
