import { z } from 'zod';
import { textLimit } from '../../base/textLimit';
import { E164Number } from '../../base/e164';
import { decode } from '../../base/record';
import { RequestId } from '../../base/requestId';

const Time = z.int().min(0);

/** A cell number that its owner has proven to hold, under the id of the request that proved it. */
export const VerifiedCellularDestination = z.object({
  id: RequestId,
  number: E164Number,
  verifiedAt: Time,
  /** Once revoked, a proof counts for nothing. */
  revokedAt: Time.optional(),
});
export type VerifiedCellularDestination = z.infer<typeof VerifiedCellularDestination>;

export const cellularLineLimit = 100;

/** The cell that calls may ring, and the lines whose calls may. */
export const CellularForwardingSettings = z.object({
  destination: VerifiedCellularDestination.nullable(),
  lineIds: z.array(z.string().min(1).check(textLimit(100))).max(cellularLineLimit),
});
export type CellularForwardingSettings = z.infer<typeof CellularForwardingSettings>;

export const defaultCellularForwarding: CellularForwardingSettings = {
  destination: null,
  lineIds: [],
};

/** What the owner sees of one code request. */
export const CellularVerificationStatus = z.object({
  id: RequestId,
  number: E164Number,
  expiresAt: Time,
  /** From when on another code may be asked for. */
  retryAt: Time,
  delivery: z.enum(['pending', 'sent', 'uncertain', 'rejected']),
  verifiedAt: Time.optional(),
});
export type CellularVerificationStatus = z.infer<typeof CellularVerificationStatus>;

export const CellularForwardingStatus = z.object({
  value: CellularForwardingSettings,
  revision: z.int().min(0),
  verification: CellularVerificationStatus.nullable(),
  /** Proven, though not necessarily chosen. */
  verifiedDestination: VerifiedCellularDestination.nullable(),
});
export type CellularForwardingStatus = z.infer<typeof CellularForwardingStatus>;

/** The cell that the owner has chosen, or has at least proven. */
export function knownCell({ value, verifiedDestination }: CellularForwardingStatus) {
  return value.destination ?? verifiedDestination ?? undefined;
}

export function storedCellularForwarding(value: unknown): CellularForwardingSettings {
  return decode(CellularForwardingSettings, value) ?? defaultCellularForwarding;
}

/** The cell that calls on a line may ring. */
export function cellularDestinationForLine(
  { destination, lineIds }: CellularForwardingSettings,
  lineId: string,
): VerifiedCellularDestination | undefined {
  const usable = destination && destination.revokedAt === undefined && lineIds.includes(lineId);
  return usable ? destination : undefined;
}
