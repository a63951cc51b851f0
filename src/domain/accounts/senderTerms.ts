/*
 * Records that an owner agreed to the current terms. acceptSenderTerms checks the owner, then the
 * answer, then the stored history, and returns the acceptance with the history that now applies.
 * It saves nothing itself: the caller must store the returned history when changed is true.
 */
import { z } from 'zod';
import { decode } from '../base/record';
import { taggedError } from '../base/taggedError';

/** What an owner agrees to before texting people through the service. */

export const senderTermsVersion = '2026-10-25';

/**
 * Copied into each new acceptance. Earlier acceptances are matched by version alone, so new
 * wording under the same version asks nobody to agree again.
 */
export const senderTermsAttestation =
  'I have permission to text the people I contact. I will use ZerozoZadir for conversations with people I know and respect requests to stop.';

export const senderTermsSmsDisclosure =
  'ZerozoZadir is for conversations with people you know, not marketing or bulk messages. Message frequency varies. Message and data rates may apply. Recipients can reply HELP for help or STOP to opt out. We do not sell or share mobile information for third-party marketing or promotion.';

const text = z.string().min(1);

export const SenderTermsAcceptance = z.object({
  ownerAccountId: text,
  version: text,
  /** The statement as it read then. */
  attestation: text,
  acceptedAt: z.int().min(0),
});
export type SenderTermsAcceptance = z.infer<typeof SenderTermsAcceptance>;

/** Oldest first. */
export const SenderTermsHistory = z.array(SenderTermsAcceptance);
export type SenderTermsHistory = z.infer<typeof SenderTermsHistory>;

export class SenderTermsError extends taggedError('SenderTermsError')<{
  status: number;
  message: string;
}> {}

/**
 * The literals refuse an outdated version, and an agreed that is false or missing.
 */
const Agreement = z.object({ version: z.literal(senderTermsVersion), agreed: z.literal(true) });

/** Records an acceptance once for each version. The history is given as it was stored. */
export function acceptSenderTerms(
  ownerAccountId: string,
  request: unknown,
  stored: unknown,
  now: number,
): { acceptance: SenderTermsAcceptance; history: SenderTermsHistory; changed: boolean } {
  if (!ownerAccountId) {
    throw new SenderTermsError({ status: 401, message: 'Sign in to accept the terms.' });
  }
  if (!decode(Agreement, request)) {
    throw new SenderTermsError({ status: 400, message: 'Agree to the current Zandle terms.' });
  }
  // Nothing stored counts as an empty history, but a history that cannot be read is an error.
  // Treating it as empty would return a list holding only the new entry, and saving that would
  // lose the earlier ones.
  const history = decode(SenderTermsHistory, stored ?? []);
  if (!history) {
    throw new SenderTermsError({
      status: 503,
      message: 'Your terms acceptance could not be read. Try again shortly.',
    });
  }
  // An acceptance of an older version does not count, so the owner gets a further entry for the
  // current one.
  const earlier = history.find(
    (entry) => entry.ownerAccountId === ownerAccountId && entry.version === senderTermsVersion,
  );
  if (earlier) return { acceptance: earlier, history, changed: false };
  const acceptance: SenderTermsAcceptance = {
    ownerAccountId,
    version: senderTermsVersion,
    attestation: senderTermsAttestation,
    acceptedAt: now,
  };
  // Adding at the end keeps the oldest first, and the copy leaves the decoded history unchanged.
  return { acceptance, history: [...history, acceptance], changed: true };
}
