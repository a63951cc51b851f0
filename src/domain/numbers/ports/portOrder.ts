import { z } from 'zod';
import { parsedTime } from './dateText';

export const PortStatus = z.enum([
  /** The service is creating the transfer at the carrier's. */
  'creating',
  'draft',
  /** The service and its provider check the request. */
  'in-process',
  /** The current carrier reviews it. */
  'submitted',
  /** The current carrier asks for a correction. */
  'exception',
  'foc-date-confirmed',
  /** The number has moved; setting up calls follows. */
  'ported',
  'cancel-pending',
  'cancelled',
  'failed',
]);
export type PortStatus = z.infer<typeof PortStatus>;

/** What the owner is told about a transfer. */
export const PortUpdate = z.object({
  /** 1 for the first. */
  sequence: z.number(),
  kind: z.enum(['needs-attention', 'foc-confirmed', 'completed', 'failed']),
  at: z.number(),
  focAt: z.string().optional(),
});
export type PortUpdate = z.infer<typeof PortUpdate>;

/** The move of a number from another carrier. The line it becomes carries the same id. */
export const PortOrder = z.object({
  id: z.string(),
  number: z.string(),
  /** The name that the line is to get. */
  label: z.string(),
  /** For support. */
  reference: z.string(),
  providerId: z.string().optional(),
  status: PortStatus,
  /** The owner's account details at the current carrier are saved. */
  detailsSaved: z.boolean(),
  /** The stored letter of authorization and bill. */
  documents: z.object({ loa: z.string().optional(), invoice: z.string().optional() }),
  requirementsMet: z.boolean(),
  /** "ported" once texting has moved too. */
  messagingStatus: z.string(),
  /** Why the current carrier asks for a correction. */
  reasons: z.array(z.object({ code: z.string(), description: z.string() })),
  /** The confirmed date of the transfer: the carrier's firm order commitment. */
  focAt: z.string().optional(),
  providerUpdatedAt: z.string().optional(),
  /** The command of which it isn't known yet whether the carrier took it. */
  pendingCommandId: z.string().optional(),
  error: z.string().optional(),
  createdAt: z.number(),
  /** The current carrier, by its name and by the owner's choice. */
  losingCarrier: z.string().optional(),
  carrierService: z.string().optional(),
  stageChangedAt: z.number().optional(),
  /** Each status the transfer has had, oldest first. */
  history: z.array(z.object({ status: PortStatus, at: z.number() })).optional(),
  updates: z.array(PortUpdate).optional(),
  seenUpdate: z.number().optional(),
  /** When the line that the number became was removed. */
  releasedAt: z.number().optional(),
});
export type PortOrder = z.infer<typeof PortOrder>;

export function unresolvedPort({ status }: Pick<PortOrder, 'status'>): boolean {
  return status !== 'cancelled' && status !== 'failed' && status !== 'ported';
}

/** When the transfer came to its current status. */
export function portStageTime(order: PortOrder): number {
  return order.stageChangedAt ?? (parsedTime(order.providerUpdatedAt) || order.createdAt);
}

/** Whether the number is still on its way, and whether the account must be kept for it. */
export function portNumberState(
  order: PortOrder,
  activated = false,
): { reservation: 'released' | 'failed' | 'pending'; blocksDeletion: boolean } {
  const stopped = order.status === 'cancelled' || order.status === 'failed';
  const reservation = order.releasedAt !== undefined ? 'released' : stopped ? 'failed' : 'pending';
  const arrived = order.status === 'ported' && activated;
  return { reservation, blocksDeletion: reservation === 'pending' && !arrived };
}
