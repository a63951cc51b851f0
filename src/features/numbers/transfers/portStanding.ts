/*
 * Answers from an order's status, pending command and release what may still be done with a
 * transfer, and whether its line is in use.
 */
import type { PortOrder, WorkspaceLine } from '@/domain';

/** The line that a transfer has become, once it takes calls. */
export function activePortLine(
  { id, number, status, releasedAt }: PortOrder,
  lines: readonly WorkspaceLine[],
): WorkspaceLine | undefined {
  // Compared with undefined because a release time of 0 counts as released.
  if (status !== 'ported' || releasedAt !== undefined) return undefined;
  // Both must match: a line with the same number but another id isn't this transfer's.
  const line = lines.find((one) => one.id === id && one.number === number);
  return line?.voice && line.inbound && line.status === 'active' ? line : undefined;
}

/**
 * A pending command blocks editing even in a draft.
 */
export function editablePort({ status, pendingCommandId }: PortOrder): boolean {
  return (status === 'draft' || status === 'exception') && !pendingCommandId;
}

/**
 * A ported transfer isn't finished by this rule until its line is released.
 */
export function finishedPort({ status, releasedAt }: PortOrder): boolean {
  return releasedAt !== undefined || status === 'cancelled' || status === 'failed';
}
