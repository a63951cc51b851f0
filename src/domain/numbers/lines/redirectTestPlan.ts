import { z } from 'zod';
import { presentFields } from '../../base/presentFields';
import { decode } from '../../base/record';
import { callDestination } from '../../calls/destinationRules';
import { refused } from '../../calls/liveError';
import { incomingLine, type OwnedLine } from './ownedLine';
import type { RedirectedNumber } from './redirectedNumber';
import { isRedirectedNumber } from './redirectedNumbers';
import {
  RedirectTestCondition,
  redirectTestDurationMs,
  RedirectTestPurpose,
  unreachableTestDelayMs,
} from './redirectTestView';

/**
 * A test call goes from the line to the number that forwards into it. If forwarding works, the
 * carrier sends it back to the line, where it arrives as a call from the line to itself.
 */
export type RedirectTestPlan = {
  readonly id: string;
  readonly ownerAccountId: string;
  readonly lineId: string;
  readonly lineNumber: string;
  /** The number that forwards, which the test calls. */
  readonly sourceNumber: string;
  readonly startedAt: number;
  readonly dialAt: number;
  readonly deadlineAt: number;
  readonly condition?: RedirectTestCondition;
  readonly purpose?: RedirectTestPurpose;
};

const RedirectTestRequest = z.object({
  lineId: z.string(),
  number: z.string(),
  requestId: z.string(),
  condition: RedirectTestCondition.optional(),
  purpose: RedirectTestPurpose.optional(),
});

/** Throws `LiveError` for a number that can't be tested, or not now. */
export function planRedirectTest(start: {
  readonly request: unknown;
  readonly lines: readonly OwnedLine[];
  readonly sources: readonly RedirectedNumber[];
  readonly ownerAccountId: string;
  /** A call or another test is under way. */
  readonly busy: boolean;
  readonly now: number;
}): RedirectTestPlan {
  const { lines, sources, ownerAccountId, busy, now } = start;
  const request = decode(RedirectTestRequest, start.request);
  if (!request) throw refused(400, 'Choose a forwarding number to test.');
  const { lineId, number, requestId, condition } = request;
  if (!z.guid().safeParse(requestId).success) throw refused(400, 'Start a new forwarding test.');
  const line = incomingLine(lines, lineId);
  if (!line || !sources.some(isRedirectedNumber(lineId, number))) {
    throw refused(404, 'This forwarding number is no longer available.');
  }
  callDestination(number);
  if (lines.some((owned) => owned.number === number)) {
    throw refused(400, 'A Zandle line can’t forward to itself.');
  }
  if (busy) throw refused(409, 'Wait for the current call or forwarding test to finish.');

  const dialAt = condition === 'unreachable' ? now + unreachableTestDelayMs : now;
  return {
    id: requestId,
    ownerAccountId,
    lineId,
    lineNumber: line.number,
    sourceNumber: number,
    startedAt: now,
    dialAt,
    deadlineAt: dialAt + redirectTestDurationMs,
    ...presentFields(request, ['condition', 'purpose']),
  };
}
