import { z } from 'zod';
import { readWholeNumber } from '../../base/phoneNumbers';
import { presentFields } from '../../base/presentFields';
import { decode } from '../../base/record';
import { refused } from '../../calls/liveError';
import { ForwardingCondition } from './carrierForwardingRow';
import { forwardingCarrier, redirectUsesStandard } from './forwardingCarrier';
import { carrierForwardingCode, validateCarrierForwardingTarget } from './forwardingCode';
import { ForwardingCodeUnavailable } from './forwardingCodeUnavailable';

/** The number that unanswered calls went to before forwarding, reviewed so that it can be put back. */
export const ForwardingRestore = z.object({
  carrierId: z.string(),
  destination: z.string(),
  seconds: z.number().optional(),
  /** The code that forwards unanswered calls to the destination. */
  code: z.string(),
  reviewedAt: z.number(),
  /** Whether the code is the carrier's own or the generic one. */
  evidence: z.enum(['verified', 'standard']),
  /** What the code changes. */
  conditions: z.array(ForwardingCondition),
});
export type ForwardingRestore = z.infer<typeof ForwardingRestore>;

export const ForwardingRestoreConfirmation = z.object({
  confirmed: z.literal(true),
  destination: z.string(),
  seconds: z.number().optional(),
});
export type ForwardingRestoreConfirmation = z.infer<typeof ForwardingRestoreConfirmation>;

export const lineVoicemailMessage = 'That’s your Zandle line. Enter your carrier voicemail number.';

export function voicemailIsLine(number: string, lineNumbers: readonly string[]): boolean {
  return lineNumbers.includes(readWholeNumber(number)?.number ?? number);
}

/** Throws `LiveError` for a number that unanswered calls can't go back to. */
export function reviewForwardingRestore(
  carrierId: string,
  confirmation: unknown,
  reviewedAt: number,
  lineNumbers: readonly string[] = [],
): ForwardingRestore {
  const confirmed = decode(ForwardingRestoreConfirmation, confirmation);
  if (!confirmed) throw refused(400, 'Review and confirm the previous forwarding target first.');
  const { destination, seconds } = confirmed;
  if (voicemailIsLine(destination, lineNumbers)) throw refused(400, lineVoicemailMessage);

  const carrier = forwardingCarrier(carrierId);
  const standard = carrierId === 'standard-gsm' || redirectUsesStandard(carrier, 'no-answer');
  return {
    carrierId,
    ...presentFields(confirmed, ['destination', 'seconds']),
    code: restoreSetCode(carrierId, standard, destination, seconds),
    reviewedAt,
    evidence: standard ? 'standard' : 'verified',
    conditions: [...(carrier.conditions['no-answer'].combinedWith ?? ['no-answer' as const])],
  };
}

function restoreSetCode(
  carrierId: string,
  standard: boolean,
  destination: string,
  seconds: number | undefined,
): string {
  try {
    // The carrier's own limits hold for the generic code too.
    validateCarrierForwardingTarget(carrierId, destination);
    return carrierForwardingCode({
      carrierId: standard ? 'standard-gsm' : carrierId,
      condition: 'no-answer',
      action: 'set',
      destination,
      seconds,
    });
  } catch (error) {
    if (error instanceof ForwardingCodeUnavailable) throw refused(400, error.message);
    throw error;
  }
}
