/*
 * Checks how long the assistant may talk and wait in silence, with the defaults, the bounds and
 * the hard limit that apply to each role.
 */
import {
  type AssistantRole,
  assistantBudgetEndsAt,
  assistantIdleLimitMs,
  delegateMaxDurationSeconds,
  messageTakerBudgetSeconds,
} from './assistantBudgets';

test.each([
  [undefined, 14_400, 300],
  [60, 14_400, 3_600],
  [240, 14_400, 14_400],
  [60, 1_800, 1_800],
])('%s minutes under a limit of %i s are %i s', (minutes, limit, expected) => {
  expect(delegateMaxDurationSeconds(minutes, limit)).toBe(expected);
});

// Text that is no whole number gives the default of 2700, while -5 is read as a number and raised
// to the least, 60.
test.each([
  [undefined, 2_700],
  [' ', 2_700],
  ['soon', 2_700],
  ['2.5', 2_700],
  ['-5', 60],
  [' 90 ', 90],
  ['100000', 14_400],
])('a message budget of %j is %i s', (configured, expected) => {
  expect(messageTakerBudgetSeconds(configured, 14_400)).toBe(expected);
  // The limit of 30 lies below the least budget of 60, and the limit has to win.
  expect(messageTakerBudgetSeconds(configured, 30)).toBe(30);
});

// The 5 is raised to 30 seconds and 9999 lowered to 600. Outbound roles have no limit of silence,
// even when one is configured.
test.each<[AssistantRole, string | undefined, number | undefined]>([
  ['inbound-screening', undefined, 120_000],
  ['inbound-message-taker', '5', 30_000],
  ['inbound-screening', '9999', 600_000],
  ['outbound-task', '50', undefined],
  ['outbound-delegate', undefined, undefined],
])('%s with %j waits %s ms in silence', (role, configured, expected) => {
  expect(assistantIdleLimitMs(role, configured)).toBe(expected);
});

test('outbound calls end before the hard limit, inbound ones with their own budget', () => {
  const minute = 60_000;
  const endOf = (role: AssistantRole, startedAt: number) =>
    assistantBudgetEndsAt({
      role,
      startedAt,
      call: { maxDurationSeconds: 3_600, createdAt: 0 },
      hardLimitSeconds: 14_400,
      messageTakerSeconds: 600,
    });
  expect(endOf('outbound-delegate', minute)).toBe(61 * minute);
  // A full hour would last until minute 299. The hard limit counts from the call's creation at 0,
  // so the end is minute 240 less the margin of 30 seconds.
  expect(endOf('outbound-task', 239 * minute)).toBe(240 * minute - 30_000);
  expect(endOf('inbound-screening', minute)).toBe(11 * minute);
});
