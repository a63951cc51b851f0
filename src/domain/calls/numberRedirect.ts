import { z } from 'zod';

import { resolveCallerNumber } from '../contacts/numberResolution';

/** How a call was forwarded before it reached the owner's line, hop by hop. */

export const NumberRedirectReason = z.enum([
  'no-answer',
  'busy',
  'unavailable',
  'unconditional',
  'unknown',
]);
export type NumberRedirectReason = z.infer<typeof NumberRedirectReason>;

export const NumberRedirectHop = z.object({
  number: z.string(),
  source: z.enum(['diversion', 'history-info']),
  reason: NumberRedirectReason.optional(),
});
export type NumberRedirectHop = z.infer<typeof NumberRedirectHop>;

export const CallNumberRedirect = z.object({
  /** The origin the carrier named, when a hop confirms it. */
  from: z.string().optional(),
  reason: NumberRedirectReason.optional(),
  hops: z.array(NumberRedirectHop),
  /** Some of the evidence could not be read or kept. */
  incomplete: z.boolean(),
  /** The call had already passed through the line itself. */
  loopDetected: z.boolean(),
});
export type CallNumberRedirect = z.infer<typeof CallNumberRedirect>;

/** What the carrier reported, its numbers as it wrote them. */
export type NumberRedirectEvidence = {
  from?: string;
  reason?: NumberRedirectReason;
  hops: readonly NumberRedirectHop[];
  incomplete: boolean;
};

const hopLimit = 16;

export function recordNumberRedirect(call: {
  lineNumber: string;
  lineCountry: string;
  evidence: NumberRedirectEvidence;
}): CallNumberRedirect {
  const { lineNumber, lineCountry, evidence } = call;
  const hops = evidence.hops.flatMap((hop) => {
    const number = resolveCallerNumber(hop.number, lineCountry);
    return number ? [{ ...hop, number }] : [];
  });
  const passedThrough = new Set(hops.map((hop) => hop.number));
  const line = resolveCallerNumber(lineNumber, lineCountry);
  const from = evidence.from && resolveCallerNumber(evidence.from, lineCountry);
  return {
    ...(from && passedThrough.has(from) && { from }),
    ...(evidence.reason && { reason: evidence.reason }),
    hops: hops.slice(0, hopLimit),
    incomplete: evidence.incomplete || hops.length < evidence.hops.length || hops.length > hopLimit,
    loopDetected: line !== undefined && passedThrough.has(line),
  };
}
