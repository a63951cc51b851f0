/*
 * Reads, adopts and saves the owner's cell, and turns failures into results that the form can
 * show. At the start a saved cell wins, then the sign-in number is tried, and without one the form
 * begins empty. Reading and adopting don't reject when the service fails, but saveCell does, so
 * its caller has to catch.
 */
import { failureStatus } from '@/api';
import {
  failureMessage,
  plainError,
  type CellularForwardingStatus,
  type CellularVerificationStatus,
  type VerifiedCellularDestination,
} from '@/domain';
import { cellService } from '@/workspace';
import { adoptionFailure, type AdoptionFailure } from './adoption';

/** `asked`: the code that the service was asked for last, for whichever number. */
export type InitialCell = { asked?: CellularVerificationStatus | null } & (
  | { kind: 'known'; proof: VerifiedCellularDestination; how: 'saved' | 'sign-in' }
  | { kind: 'number'; number: string; failure: AdoptionFailure }
  | { kind: 'unread' }
  | { kind: 'empty' }
);

export async function initialCell(
  signInNumber: string | undefined,
  requestId: string,
): Promise<InitialCell> {
  // A failed read is kept apart from 'empty', because a cell may well be saved.
  const status = await cellService.status().catch(() => undefined);
  if (!status) return { kind: 'unread' };
  const asked = status.verification;
  const saved = status.value.destination;
  // A revoked cell counts as none, and the sign-in number gets its turn.
  if (saved && saved.revokedAt === undefined) {
    return { asked, kind: 'known', proof: saved, how: 'saved' };
  }
  if (!signInNumber) return { asked, kind: 'empty' };
  return { asked, ...(await adoptSignIn(signInNumber, requestId)) };
}

export async function adoptSignIn(number: string, requestId: string): Promise<InitialCell> {
  try {
    const proof = await cellService.adoptSignInNumber({ requestId, number });
    return { kind: 'known', proof, how: 'sign-in' };
  } catch (error) {
    return { kind: 'number', number, failure: adoptionFailure(failureStatus(error)) };
  }
}

export async function saveCell({
  id,
}: VerifiedCellularDestination): Promise<CellularForwardingStatus> {
  const status = await cellService.status();
  // If an earlier save went through but its answer was lost, the id matches already and nothing is
  // saved twice.
  if (status.value.destination?.id === id) return status;
  const { revision: expectedRevision } = status;
  return cellService.save({ verificationId: id, lineIds: [], expectedRevision });
}

/** `clear`: the code itself was wrong, and is to be typed anew. */
export function codeRefusal(error: unknown): { message: string; clear: boolean } {
  const said = failureMessage(error, '');
  // Matched by its exact words: if they changed, a wrong code would stay in the boxes under
  // another message.
  if (said === 'Check the code.') {
    return { message: 'That code didn’t work. Check it and try again.', clear: true };
  }
  if (said === 'That code is no longer available. Request another code.') {
    return { message: 'That code expired. Tap Resend code.', clear: false };
  }
  const unchecked = 'Couldn’t check that code. Try again.';
  // Without a status there was no answer, so the general message is shown.
  const answered = failureStatus(error) !== undefined;
  return { message: answered ? plainError(error, unchecked) : unchecked, clear: false };
}
