/*
 * Turns an unchecked choice into settings for ringing a cell, or throws a refusal with a sentence
 * for people. It decodes the input, looks up the proof, then compares cell and lines with what the
 * account owns, so later checks can rely on the earlier ones. It writes nothing itself.
 */
import { z } from 'zod';
import { decode } from '../../base/record';
import { RequestId } from '../../base/requestId';
import {
  type CellularForwardingSettings,
  cellularLineLimit,
  type VerifiedCellularDestination,
} from './cellularForwarding';
import { cellularRefusal } from './cellularForwardingRejected';

/**
 * The list has no upper bound here, so that one with too many lines reaches its own refusal
 * further down.
 */
const CellularForwardingChoice = z.object({
  verificationId: RequestId,
  lineIds: z.array(z.string()),
});

/** The settings that a choice of cell and lines makes; throws `CellularForwardingRejected`. */
export async function selectCellularForwarding(
  input: unknown,
  context: {
    readonly proof: (requestId: string) => Promise<VerifiedCellularDestination | undefined>;
    readonly ownedLines: readonly { readonly id: string; readonly number: string }[];
  },
): Promise<CellularForwardingSettings> {
  const choice = decode(CellularForwardingChoice, input);
  if (!choice) {
    throw cellularRefusal(
      'invalid',
      'Choose a verified cell and the Zandle lines that may call it.',
    );
  }
  const destination = await context.proof(choice.verificationId);
  if (!destination || destination.revokedAt !== undefined) {
    throw cellularRefusal('unverified', 'Verify that cell number before using it for calls.');
  }
  if (context.ownedLines.some(({ number }) => number === destination.number)) {
    throw cellularRefusal(
      'invalid',
      'Choose your cell number rather than one of your Zandle lines.',
    );
  }
  const { lineIds } = choice;
  const owned = new Set(context.ownedLines.map(({ id }) => id));
  // Repeats shrink the set: ['line-1', 'line-1'] gives size 1 for 2 ids. An empty list passes.
  if (
    lineIds.length > cellularLineLimit ||
    new Set(lineIds).size < lineIds.length ||
    !lineIds.every((id) => owned.has(id))
  ) {
    throw cellularRefusal('invalid', 'Choose only your current Zandle lines.');
  }
  return { destination, lineIds };
}
