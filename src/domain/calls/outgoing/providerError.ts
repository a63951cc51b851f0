import { carrierMessageReason } from '../../messaging/carrierFailures';
import { SmsPolicyError } from '../../messaging/smsPolicyError';
import { LiveError } from '../liveError';

/**
 * Words whatever a store, carrier or call room threw. Only a refusal (4xx) says that nothing
 * happened; after anything else the call may be ringing, the text may be out.
 */
export function providerError(failure: unknown): LiveError {
  if (failure instanceof LiveError) return failure;
  if (failure instanceof SmsPolicyError) {
    const { status, code, unsent, message } = failure;
    return new LiveError({ status, code, unsent, message });
  }
  const { status, code: reported } = Object(failure) as { status?: unknown; code?: unknown };
  const code = reported === undefined || reported === null ? undefined : String(reported);
  if (typeof status === 'number' && status >= 400 && status < 500) {
    const unknownReason = `Carrier rejected this request${code ? ` (${code})` : ''}.`;
    return new LiveError({
      status,
      message: (code && carrierMessageReason(code)) || unknownReason,
      ...(code && { code }),
    });
  }
  return new LiveError({
    status: 502,
    message: 'The carrier outcome is not confirmed. Check activity before trying again.',
    ...(code && { code }),
  });
}

/** How the record of a failed call or text stands: certainly not done, or nobody knows. */
export function failedStatus({ status, unsent }: LiveError): 'failed' | 'uncertain' {
  return unsent || status < 500 ? 'failed' : 'uncertain';
}

/** Asks a provider, and words its failure. */
export async function fromProvider<Answer>(ask: () => Answer | Promise<Answer>): Promise<Answer> {
  try {
    return await ask();
  } catch (failure) {
    throw providerError(failure);
  }
}
