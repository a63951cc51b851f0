import { dayMs } from '@/domain';
import { type PortOrder, portStageTime } from '@/domain/numbers/ports/portOrder';
import { observePortProgress } from '@/domain/numbers/ports/portProgress';
import { observePortUpdates } from '@/domain/numbers/ports/portUpdates';

/** A carrier's report on a transfer: what has changed about it. */
export type TransferReport = Partial<Pick<PortOrder, 'status' | 'focAt' | 'reasons'>>;

/** Carriers that take days to agree take minutes here; the date they then name is a real one. */
const reviewMs = 60_000;
const noticeMs = 3 * dayMs;

export function reportTransfer(order: PortOrder, report: TransferReport, at: number): PortOrder {
  const reported = { ...order, ...report, providerUpdatedAt: new Date(at).toISOString() };
  return observePortUpdates(order, observePortProgress(order, reported, at), at);
}

/** The transfer with every report that has come in by now. */
export function followTransfer(order: PortOrder, now: number): PortOrder {
  const next = nextReport(order);
  return next && next.at <= now
    ? followTransfer(reportTransfer(order, next.report, next.at), now)
    : order;
}

function nextReport(order: PortOrder): { at: number; report: TransferReport } | undefined {
  const reviewed = portStageTime(order) + reviewMs;
  switch (order.status) {
    case 'in-process':
      return { at: reviewed, report: { status: 'submitted', reasons: [] } };
    case 'submitted': {
      const focAt = new Date(reviewed + noticeMs).toISOString();
      return { at: reviewed, report: { status: 'foc-date-confirmed', focAt } };
    }
    case 'foc-date-confirmed':
      return { at: Date.parse(order.focAt ?? ''), report: { status: 'ported' } };
    case 'cancel-pending':
      return { at: reviewed, report: { status: 'cancelled' } };
    default:
      return undefined;
  }
}
