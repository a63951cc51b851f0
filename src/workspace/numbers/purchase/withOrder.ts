import { numberOrderIsOver, type NumberOrder, type WorkspaceSnapshot } from '@/domain';

/** An order stands in its workspace as soon as it is answered; the next read brings the service's own entry. */
export function withOrder(data: WorkspaceSnapshot, order: NumberOrder): WorkspaceSnapshot {
  const { id, number, status, error, label } = order;
  const open = { id, number, status, ...(error && { error }), ...(label && { label }) };
  const others = (data.numberAcquisitions ?? []).filter((other) => other.number !== number);
  return { ...data, numberAcquisitions: numberOrderIsOver(status) ? others : [...others, open] };
}
