import type { PortOrder } from '@/domain';
import { editablePort, finishedPort } from '../portStanding';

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

/** Another device or the carrier may have taken the transfer past the step that is open here. */
export function reachedStep(step: PortStep, order: PortOrder | undefined): PortStep {
  if (!order) return step;
  const stillOpen =
    step === 'cancel'
      ? !finishedPort(order) && !['ported', 'cancel-pending'].includes(order.status)
      : editablePort(order);
  return stillOpen && !order.pendingCommandId ? step : 'tracking';
}
