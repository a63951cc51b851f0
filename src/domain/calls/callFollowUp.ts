/*
 * Turns an untrusted save request into the next revision of a call's follow-up, or throws an error
 * carrying an HTTP-style status. The request is checked for shape first, then against the ended
 * call it names, and last against the current follow-up. Nothing is stored here: the caller
 * supplies the current follow-up and receives its replacement.
 */
import { z } from 'zod';
import { textLimit } from '../base/textLimit';

import { isPlainObject } from '../base/plainObject';
import { decode } from '../base/record';
import { taggedError } from '../base/taggedError';
import type { LiveCallRecord } from './callRecord';
import { isTerminalCallStatus } from './callStatuses';

/** What the owner still has to do after a call. */
export const CallFollowUp = z.object({
  callId: z.string(),
  lineId: z.string(),
  peer: z.string(),
  text: z.string().min(1).check(textLimit(500)),
  status: z.enum(['pending', 'done']),
  /** Raised by one with every save. */
  revision: z.int().min(1),
  createdAt: z.number(),
  updatedAt: z.number(),
});
export type CallFollowUp = z.infer<typeof CallFollowUp>;

/**
 * Text is trimmed before its length is checked, so blanks alone are refused and blanks around the
 * text do not use up the 500 characters.
 */
const SaveRequest = z.object({
  callId: z.string().min(1),
  text: z.string().trim().min(1).check(textLimit(500)),
  status: CallFollowUp.shape.status,
  /** The revision the owner saw; 0 when there was no follow-up. */
  expectedRevision: z.int().min(0),
});

export class CallFollowUpError extends taggedError('CallFollowUpError')<{
  status: number;
  message: string;
}> {}

/** The follow-up that takes the place of the current one. */
export function saveCallFollowUp(
  value: unknown,
  calls: readonly Pick<LiveCallRecord, 'id' | 'lineId' | 'destination' | 'status'>[],
  current: CallFollowUp | undefined,
  savedAt: number,
): CallFollowUp {
  if (!isPlainObject(value)) {
    throw new CallFollowUpError({ status: 400, message: 'Invalid follow-up.' });
  }
  const request = decode(SaveRequest, value);
  if (!request) {
    throw new CallFollowUpError({
      status: 400,
      message: 'Enter a follow-up of up to 500 characters.',
    });
  }
  // The call must be among those passed in, so the caller's choice of `calls` decides which ones
  // can have a follow-up.
  const call = calls.find(({ id }) => id === request.callId);
  if (!call) throw new CallFollowUpError({ status: 404, message: 'Source call not found.' });
  if (!isTerminalCallStatus(call.status)) {
    throw new CallFollowUpError({
      status: 409,
      message: 'Wait until the call ends before saving a follow-up.',
    });
  }
  // No follow-up counts as revision 0, which lets a first save pass the same check as later ones.
  const revision = current?.revision ?? 0;
  // If two devices both saw revision 1, the first save makes it 2 and the second, still expecting
  // 1, is refused instead of overwriting it.
  if (revision !== request.expectedRevision) {
    throw new CallFollowUpError({
      status: 409,
      message: 'This follow-up changed on another device. Refresh and review it.',
    });
  }
  if (!current && request.status === 'done') {
    throw new CallFollowUpError({
      status: 400,
      message: 'Save the follow-up before marking it done.',
    });
  }
  // Line and peer come from the call, never from the request. The first save sets both times
  // alike; later ones move only `updatedAt`.
  return {
    callId: call.id,
    lineId: call.lineId,
    peer: call.destination,
    text: request.text,
    status: request.status,
    revision: revision + 1,
    createdAt: current?.createdAt ?? savedAt,
    updatedAt: savedAt,
  };
}
