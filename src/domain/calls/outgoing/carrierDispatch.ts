import { LiveError, refused } from '../liveError';
import type { CarrierReceipt, RequestApiKey, RequestClaim, UsageAdmission } from './livePhonePorts';
import { failedStatus, providerError } from './providerError';

/** What calls and texts have in common on their way from the request to the carrier. */

export class ApiKeyRevokedBeforeDispatch extends LiveError {
  constructor() {
    super({
      status: 401,
      message: 'This API key was revoked before the request reached the carrier.',
    });
  }
}

/** A repeated request gets the first one's record; another request cannot take over its id. */
export function claimRequest<Stored>(
  claim: () => RequestClaim<Stored>,
  fingerprint: string,
): RequestClaim<Stored> {
  let claimed;
  try {
    claimed = claim();
  } catch (failure) {
    throw providerError(failure);
  }
  if (!claimed.fresh && (claimed.fingerprint ?? fingerprint) !== fingerprint) {
    throw refused(409, 'This request ID already belongs to a different request.');
  }
  return claimed;
}

export async function admitUsage(
  admission: UsageAdmission | undefined,
  action: Parameters<UsageAdmission>[0],
): Promise<void> {
  try {
    await admission?.(action);
  } catch (failure) {
    if (failure instanceof LiveError) throw failure;
    throw new LiveError({
      status: 503,
      unsent: true,
      message: 'Account usage checks are unavailable. Nothing was started; try again shortly.',
    });
  }
}

export function assertKeyWorking(apiKey: RequestApiKey | undefined): void {
  if (apiKey && !apiKey.working()) throw new ApiKeyRevokedBeforeDispatch();
}

export type DispatchOutcome = { status: string; providerSid?: string; error?: string };

/** A claimed call or text as the store holds it at the moment of asking. */
export interface StoredRecord<Stored> {
  read(): Stored;
  write(record: Stored): void;
}

/**
 * Hands a record to the carrier and writes down what came of it. A carrier's refusal is told in
 * the record; only a revoked key fails the request.
 */
export async function dispatchToCarrier<Stored extends DispatchOutcome>(
  stored: StoredRecord<Stored>,
  apiKey: RequestApiKey | undefined,
  send: (record: Stored) => Promise<CarrierReceipt>,
): Promise<Stored> {
  const record = stored.read();
  if (record.status !== 'dispatching') return record;
  try {
    assertKeyWorking(apiKey);
  } catch (revoked) {
    settleDispatch(stored, failedOutcome(revoked));
    throw revoked;
  }
  return settleDispatch(stored, await carrierOutcome(() => send(record)));
}

/** Keeps everything written since the dispatch began; a status that moved on since is newer. */
export function settleDispatch<Stored extends DispatchOutcome>(
  stored: StoredRecord<Stored>,
  outcome: DispatchOutcome,
): Stored {
  const latest = stored.read();
  if (latest.status !== 'dispatching') return latest;
  const settled = { ...latest, ...outcome };
  stored.write(settled);
  return settled;
}

async function carrierOutcome(send: () => Promise<CarrierReceipt>): Promise<DispatchOutcome> {
  try {
    const { sid, status } = await send();
    return { providerSid: sid, status };
  } catch (failure) {
    return failedOutcome(failure);
  }
}

/** What a record says of its failed dispatch. */
export function failedOutcome(thrown: unknown): DispatchOutcome {
  const failure = providerError(thrown);
  return { status: failedStatus(failure), error: failure.message };
}
