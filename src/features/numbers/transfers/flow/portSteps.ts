import type { PortOrder } from '@/domain';

export type PortStep =
  | 'check'
  | 'number'
  | 'details'
  | 'authorization'
  | 'confirm'
  | 'tracking'
  | 'cancel';

/** Where a transfer was left. */
export function resumeStep(order: PortOrder): PortStep {
  if (order.pendingCommandId || order.status !== 'draft') return 'tracking';
  if (!order.detailsSaved) return 'details';
  return order.documents.loa && order.requirementsMet ? 'confirm' : 'authorization';
}
