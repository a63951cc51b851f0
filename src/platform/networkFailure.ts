/**
 * The network failed a request, and nobody knows whether it took effect. A fault in our own code is a
 * TypeError too, so only this class tells the two apart; to telemetry it is still called one.
 */
export class NetworkFailure extends TypeError {
  constructor(cause?: unknown) {
    // The system's own words for a dead network differ from phone to phone.
    super('Network request failed', { cause });
  }
}

/** What a request that got no answer fails with: the reason for which its caller ended it, or this. */
export function unanswered(cause: unknown, signal: AbortSignal | null | undefined): unknown {
  // The system reports an abort as any other failure, and a time-out would lose its sentence.
  return signal?.aborted ? (signal.reason ?? cause) : new NetworkFailure(cause);
}

/** The whole body as text; the connection may also break off in the middle of it. */
export async function textOf(response: Response): Promise<string> {
  try {
    return await response.text();
  } catch (cause) {
    throw new NetworkFailure(cause);
  }
}
