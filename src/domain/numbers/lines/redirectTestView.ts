import { z } from 'zod';

/** How long after dialing a forwarded test call counts. */
export const redirectTestDurationMs = 45_000;
/** The time the owner gets to make the phone unreachable before it is dialed. */
export const unreachableTestDelayMs = 15_000;

export const RedirectTestCondition = z.enum(['no-answer', 'busy', 'unreachable']);
export type RedirectTestCondition = z.infer<typeof RedirectTestCondition>;

/** "off-check": the test is to show that forwarding was turned off. */
export const RedirectTestPurpose = z.enum(['off-check']);
export type RedirectTestPurpose = z.infer<typeof RedirectTestPurpose>;

export const RedirectTestReason = z.enum([
  'voicemail',
  'picked-up',
  /** The call was forwarded, but not by the condition tested. */
  'other-condition',
  'loop',
  'canceled',
  'transport',
]);
export type RedirectTestReason = z.infer<typeof RedirectTestReason>;

/** What the service tells about one test call to a forwarding number. */
export const RedirectTestView = z.object({
  id: z.string(),
  status: z.enum([
    'running',
    'stopping',
    'working',
    'not-reaching',
    'answered',
    'interrupted',
    'failed',
  ]),
  startedAt: z.number(),
  deadlineAt: z.number(),
  finishedAt: z.number().optional(),
  /** One sentence for people. */
  message: z.string(),
  /** Absent means "no-answer". */
  condition: RedirectTestCondition.optional(),
  reason: RedirectTestReason.optional(),
  purpose: RedirectTestPurpose.optional(),
  dialAt: z.number().optional(),
  dialedAt: z.number().optional(),
  answeredAt: z.number().optional(),
  forwardedAt: z.number().optional(),
});
export type RedirectTestView = z.infer<typeof RedirectTestView>;

/** Whether forwarding was to bring a test call to the line, and didn't. One picked up before tells nothing. */
export const testMissed = ({ status, purpose, reason }: RedirectTestView): boolean =>
  purpose !== 'off-check' &&
  reason !== 'picked-up' &&
  (status === 'not-reaching' || status === 'answered' || status === 'failed');
