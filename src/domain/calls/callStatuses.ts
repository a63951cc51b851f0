/** "canceled" has one l here; meeting bots are "cancelled". */
export const terminalCallStatuses = [
  'completed',
  'failed',
  'busy',
  'no-answer',
  'canceled',
] as const;

export const callStatuses = [
  'dispatching',
  'uncertain',
  'awaiting-client',
  'ringing',
  'connecting',
  'in-progress',
  ...terminalCallStatuses,
] as const;

const terminal: ReadonlySet<string> = new Set(terminalCallStatuses);

/** Whether a call has ended. A status the domain does not know is a provider's word for a live call. */
export function isTerminalCallStatus(status: string): boolean {
  return terminal.has(status);
}
