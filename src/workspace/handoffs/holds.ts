import type { WorkspaceSnapshot } from '@/domain';

/** What an alert or a link names, without saying whose it is. */
export type Named = { lineId?: string; callId?: string };

/** Whether an account has it. */
export function holds(
  {
    lines,
    historicalLines = [],
    calls,
  }: Pick<WorkspaceSnapshot, 'lines' | 'historicalLines' | 'calls'>,
  { lineId, callId }: Named,
): boolean {
  const isIn = (records: readonly { id: string }[], wanted?: string) =>
    wanted !== undefined && records.some(({ id }) => id === wanted);
  return isIn(lines, lineId) || isIn(historicalLines, lineId) || isIn(calls, callId);
}
