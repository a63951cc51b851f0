/*
 * Checks the time limits of a QA lease at their exact edges, using a fixed clock passed in as an
 * argument.
 */
import { beginQaLease, heartbeatQaLease } from './qaLease';

const now = 100_000;
/**
 * The deadline lies 40 seconds ahead, further than one 30-second heartbeat but nearer than two, so
 * both limits come into play.
 */
const request = {
  pairId: 'pair-2',
  parentId: 'run',
  sourceSha: 'a'.repeat(40),
  deadline: now + 40_000,
  observedAt: now,
} as const;
const refused = (reason: string) => expect.objectContaining({ reason });

test.each([
  { deadline: now + 1_800_001 },
  { deadline: now },
  { observedAt: now - 5000 },
  { observedAt: now + 1 },
])('a lease with %j is invalid', (change) => {
  expect(() => beginQaLease({ ...request, ...change }, now, 'lease')).toThrow(refused('invalid'));
});

test('heartbeats keep a lease up to its deadline', () => {
  const lease = beginQaLease(request, now, 'lease');
  const beat = (after: number, id = 'lease') =>
    heartbeatQaLease(lease, id, now + after, now + after);
  // Without the cap this would be 159,999; the deadline holds it at 140,000.
  expect(beat(29_999).expiresAt).toBe(request.deadline);
  expect(() => beat(30_000)).toThrow(refused('expired'));
  expect(() => beat(1, 'other')).toThrow(refused('changed'));
});
