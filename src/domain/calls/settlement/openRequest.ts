/** A call or text in one of these was sent towards the carrier and its result is not known. */
export const openRequestStatuses: readonly string[] = ['dispatching', 'uncertain'];

/** How long the service waits to hear of a request that the carrier never confirmed. */
export const unconfirmedWaitMs = 10 * 60_000;

type EarlierRequest = {
  status: string;
  createdAt: number;
  providerSid?: string;
  unconfirmedAt?: number;
};

/** Whether carrying the same request out again could place a second call or send a second text. */
export function blocksRepeatRequest(kind: string, earlier: EarlierRequest, now: number): boolean {
  if (!openRequestStatuses.includes(earlier.status)) return false;
  if (kind === 'call') return true;
  return (
    earlier.providerSid === undefined &&
    earlier.unconfirmedAt === undefined &&
    now < earlier.createdAt + unconfirmedWaitMs
  );
}
