/*
 * Checks the caller block list from acceptance to use. Lists given by the owner are refused with
 * an error when malformed, while the same values read from storage give the empty default. Calls
 * and texts are then tested against a list with one number.
 */
import {
  acceptCallerBlockList,
  blockedIncomingText,
  callerIsBlocked,
  defaultCallerBlockList,
  storedCallerBlockList,
} from './callerBlockList';

const blocked = '+14155550199';
const numbersUpTo = (count: number) =>
  Array.from({ length: count }, (_, index) => `+1415${1_000_000 + index}`);

test('an accepted list is in order and names each number once', () => {
  const given = { numbers: ['+442079460958', blocked, '+442079460958'], more: 1 };
  expect(acceptCallerBlockList(given)).toEqual({ numbers: [blocked, '+442079460958'] });
  expect(acceptCallerBlockList({ numbers: numbersUpTo(1000) }).numbers).toHaveLength(1000);
});

// The third list has only 1000 different numbers but 1001 entries, so the limit applies before
// repeats are removed.
test.each([
  [{ numbers: ['+1 415 555 0199'] }],
  [{ numbers: ['4155550199'] }],
  [{ numbers: [...numbersUpTo(1000), numbersUpTo(1)[0]] }],
  [undefined],
])('list %# is refused, and reads as empty where it is stored', (value) => {
  expect(() => acceptCallerBlockList(value)).toThrow(
    'Use international phone numbers in the caller block list.',
  );
  expect(storedCallerBlockList(value)).toBe(defaultCallerBlockList);
});

// Trust or an incoming setting of `blocked` is enough without a listed number, even for a trusted
// caller.
test.each([
  [{ trust: 'unknown' }, '+14155550188', false],
  [{ trust: 'unknown' }, blocked, true],
  [{ trust: 'unknown' }, undefined, false],
  [{ trust: 'blocked' }, undefined, true],
  [{ trust: 'trusted', incoming: 'blocked' }, '+14155550188', true],
] as const)('a caller with %j and the number %s is blocked: %s', (trust, callerNumber, result) => {
  expect(callerIsBlocked({ trust, callerNumber, blockList: { numbers: [blocked] } })).toBe(result);
});

// A sender in national form is read by the country of the receiving number, so it matches behind
// `+1` but not behind `+44` or a short code.
test.each([
  [{ from: blocked }, true],
  [{ from: blocked, incoming: false }, false],
  [{ from: '+14155550188' }, false],
  [{ from: '(415) 555-0199' }, true],
  [{ from: '(415) 555-0199', to: '+442079460958' }, false],
  [{ from: '(415) 555-0199', to: '12345' }, false],
  [{ from: 'BANK' }, false],
])('a text with %j is hidden: %s', (fields, hidden) => {
  const text = { incoming: true, to: '+14155550100', ...fields };
  expect(blockedIncomingText(text, { numbers: [blocked] })).toBe(hidden);
});
