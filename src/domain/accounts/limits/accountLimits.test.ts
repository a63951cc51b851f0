/*
 * Drives the ledger through an in-memory store and a clock that the tests move by hand, so that
 * the edges of an hour, a minute and a UTC day can be hit exactly. Each test opens its own ledger,
 * and its steps build on the state that earlier steps left, so their order matters. Refusals are
 * matched by code or by a part of their message.
 */
import { dayMs } from '../../base/days';
import type { QaAccountPolicy } from '../qa/qaAccount';
import { accountLimits } from './accountLimits';
import { assistantAllowanceStatus } from './assistantAllowance';
import { defaultAccountLimits, emptyAccountUsage } from './usageState';

const minute = 60_000;
const line = { resourceId: 'line', attempts: [] };
const refusal = (code: string) => expect.objectContaining({ code, unsent: true });
const call = (requestId: string, fingerprint = 'same') =>
  ({ operation: 'call', requestId, fingerprint, destination: '+1' }) as const;

function open(qa?: QaAccountPolicy) {
  // Half past day ten is noon UTC, which leaves twelve hours before the daily allowances turn
  // over.
  const kept = { state: emptyAccountUsage(), now: 10.5 * dayMs };
  const ledger = accountLimits(
    {
      transaction(step) {
        const { state, value } = step(kept.state);
        // Reached only when the step returned, so a step that throws leaves the old state in
        // place, as the store's contract asks.
        kept.state = state;
        return value;
      },
    },
    () => kept.now,
    qa,
  );
  return {
    kept,
    ledger,
    used: () => assistantAllowanceStatus(kept.state, kept.now).usedMs / minute,
  };
}

test('the hour holds a resource’s own history, and a request counts once', () => {
  const { kept, ledger } = open();
  ledger.setOverride({ limits: { ...defaultAccountLimits, callsPerHour: 2 }, reason: 'Test' });
  const attempts = [30, 120].map(
    (age) => ({ operation: 'call', id: `${age}`, at: kept.now - age * minute }) as const,
  );
  // The call of 30 minutes ago and this one fill the limit of 2, while the one of 120 minutes ago
  // is outside the hour.
  ledger.admit(call('a'), { ...line, attempts });
  ledger.admit(call('a'), line);
  expect(() => ledger.admit(call('a', 'other'), line)).toThrow(refusal('ACCOUNT_USAGE_CONFLICT'));
  expect(() => ledger.admit(call('b'), line)).toThrow(refusal('ACCOUNT_CALL_LIMIT'));
  // The historical call is now exactly an hour old and no longer counts, which makes room for "b"
  // below.
  kept.now += 30 * minute;
  const before = kept.state;
  expect(() => ledger.setOverride({ limits: defaultAccountLimits, reason: '' })).toThrow(
    refusal('ACCOUNT_USAGE_UNAVAILABLE'),
  );
  expect(kept.state).toBe(before);
  ledger.admit(call('b'), line);
});

test('a number’s place is held until it is released, or the number is', () => {
  const { ledger } = open();
  const third = (owned: string[]) => () => ledger.reserveNumber('c', '+3', owned);
  ledger.reserveNumber('b', '+2', ['+1']);
  expect(() => ledger.reserveNumber('x', '+2', ['+1'])).toThrow(
    refusal('ACCOUNT_NUMBER_ALREADY_HELD'),
  );
  // The owned +1 and the reserved +2 take both places.
  expect(third(['+1'])).toThrow(refusal('ACCOUNT_NUMBER_LIMIT'));
  // Listing +2 as owned confirms the reservation, so its absence from the next list reads as a
  // release.
  ledger.reserveNumber('b', '+2', ['+1', '+2']);
  expect(third(['+1'])).not.toThrow();
});

test('thirty texting checks pass in a minute', () => {
  const { kept, ledger } = open();
  for (let count = 0; count < 30; count += 1) ledger.admitSmsReplyCheck();
  expect(ledger.admitSmsReplyCheck).toThrow(refusal('ACCOUNT_SMS_REPLY_CHECK_LIMIT'));
  kept.now += minute;
  ledger.admitSmsReplyCheck();
});

test('assistant time counts in full until its last provider has closed, and splits at midnight', () => {
  const { kept, ledger, used } = open();
  ledger.reserveAssistant('a', 60 * minute);
  ledger.assistantStarted('a');
  ledger.assistantProviderStarted('a', 'voice');
  kept.now += 49 * minute;
  ledger.assistantStopped('a');
  // The voice provider is still open, so the whole reservation counts and not the 49 minutes that
  // passed.
  expect(used()).toBe(60);
  kept.now += minute;
  ledger.assistantProviderStopped('a', 'voice');
  expect([used(), assistantAllowanceStatus(kept.state, kept.now).maximumSessionMs]).toEqual([
    50,
    10 * minute,
  ]);
  // At 23:50 the 30 minutes split into the last 10 of this day and 20 of the next, which leaves
  // "c" nothing today.
  kept.now = 11 * dayMs - 10 * minute;
  expect(ledger.reserveAssistant('b', 30 * minute).maximumDurationMs).toBe(30 * minute);
  expect(() => ledger.reserveAssistant('c', minute)).toThrow('daily assistant limit');
});

test('a stop that overtakes its reservation still ends the session', () => {
  const { ledger } = open();
  ledger.assistantStopped('a');
  expect(() => ledger.reserveAssistant('a', minute)).toThrow('Start a new assistant session.');
});

test('a QA account is held to its numbers and its day', () => {
  const { kept, ledger } = open({
    destinations: ['+1'],
    callsPerDay: 1,
    messagesPerDay: 1,
    assistantMinutesPerDay: 10,
  });
  expect(() => ledger.admit({ ...call('a'), destination: '+2' }, line)).toThrow(
    refusal('QA_DESTINATION_REFUSED'),
  );
  expect(() => ledger.reserveNumber('a', '+2', [])).toThrow(
    'QA accounts cannot perform number-purchase.',
  );
  expect(ledger.reserveAssistant('a', dayMs).maximumDurationMs).toBe(10 * minute);
  ledger.admit(call('a'), line);
  // The last millisecond of the same UTC day still counts "a"; one millisecond later the day is
  // new.
  kept.now = 11 * dayMs - 1;
  expect(() => ledger.admit(call('b'), line)).toThrow(refusal('QA_DAILY_LIMIT'));
  kept.now += 1;
  ledger.admit(call('b'), line);
});
