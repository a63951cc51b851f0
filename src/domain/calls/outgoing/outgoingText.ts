/*
 * Takes a text from an undecoded request to the carrier. The request is decoded, then made into a
 * record with the status "dispatching", and that record is claimed under its request id before
 * anything is sent. A request id that the store already holds is answered from its claim, without
 * a new route lookup, usage admission or send. A refused admission leaves a failed record behind.
 */
import { z } from 'zod';
import { CountryCode } from '../../base/countryCode';
import { decode } from '../../base/record';
import { RequestId } from '../../base/requestId';
import { textLimit } from '../../base/textLimit';
import type { MessageRecord } from '../../messaging/messageRecord';
import { smsPolicyUnavailable } from '../../messaging/smsPolicyError';
import { claimSmsReply, type SmsOrigin, type SmsRoute } from '../../messaging/smsReply';
import { normalizeDestination, premiumRateDestination } from '../destinationRules';
import { refused } from '../liveError';
import {
  admitUsage,
  claimRequest,
  dispatchToCarrier,
  failedOutcome,
  settleDispatch,
} from './carrierDispatch';
import type {
  LivePhoneLine,
  LivePhoneProviders,
  LivePhoneStore,
  RequestApiKey,
  UsageAdmission,
} from './livePhonePorts';
import { providerError } from './providerError';

export const TextInput = z.object({
  /** Becomes the text's id. */
  requestId: RequestId,
  lineId: z.string().min(1),
  to: z.string().min(1),
  destinationCountry: CountryCode.optional(),
  text: z.string().min(1).check(textLimit(1600)),
});
export type TextInput = z.infer<typeof TextInput>;

export function acceptTextInput(request: unknown): TextInput {
  const input = decode(TextInput, request);
  if (!input) throw refused(400, 'Provide a recipient and a message up to 1,600 characters.');
  return input;
}

/** Builds the record of a text that nothing has been done for yet. */
export function newOutgoingText(
  input: TextInput,
  line: LivePhoneLine,
  now: number,
  apiKey: RequestApiKey | undefined,
): MessageRecord {
  // A number is read by the country given in the request, or else by that of the sending line.
  const { number } = normalizeDestination(input.to, input.destinationCountry ?? line.country);
  if (premiumRateDestination(number)) {
    throw refused(
      403,
      apiKey
        ? 'API keys cannot call or text premium-rate or shared-cost numbers.'
        : 'Messages to premium-rate or shared-cost numbers are not supported.',
    );
  }
  const text = input.text.trim();
  // The schema counts characters before trimming, so a text of spaces alone gets past it and is
  // caught only here.
  if (!text) throw refused(400, 'Write a message first.');
  return {
    id: input.requestId,
    provider: 'telnyx',
    lineId: line.id,
    from: line.number,
    to: number,
    text,
    incoming: false,
    status: 'dispatching',
    createdAt: now,
    ...(apiKey && { createdByApiKey: apiKey.id }),
  };
}

/** Claims a new text's request id under the texting rules and hands the text to the carrier. */
export async function claimAndSendText(
  store: LivePhoneStore,
  providers: Pick<LivePhoneProviders, 'send' | 'smsRoute'>,
  message: MessageRecord,
  origin: SmsOrigin,
  apiKey?: RequestApiKey,
  admission?: UsageAdmission,
): Promise<MessageRecord> {
  const { id, lineId, to, text } = message;
  // The key's id is part of the fingerprint, so the same text asked for by two keys, or with and
  // without a key, gives different fingerprints. Line "l", recipient "+12025550100" and text "Hi"
  // under key "k" give ["l","+12025550100","Hi"]api-key:k.
  const fingerprint = JSON.stringify([lineId, to, text]) + (apiKey ? `api-key:${apiKey.id}` : '');
  // A repeated id is settled before the route lookup, so a lookup that fails cannot keep the
  // requester from the answer to an earlier request.
  if (store.message(id)) {
    const repeated = () => store.claim(id, 'message', fingerprint, message);
    return claimRequest(repeated, fingerprint).value;
  }

  const route = await routeOf(providers, to);
  const claim = claimRequest(
    () => claimSmsReply(store, message, fingerprint, route, origin),
    fingerprint,
  );
  // Only a fresh claim goes on to the carrier. A fresh one can already stand as failed, and is
  // then returned without being sent.
  if (!claim.fresh || claim.value.status === 'failed') return claim.value;

  // Reads the store anew each time, so that settling starts from the record as it stands then,
  // with the claimed one as fallback.
  const stored = {
    read: () => store.message(id) ?? claim.value,
    write: (settled: MessageRecord) => store.putMessage(settled),
  };
  try {
    await admitUsage(admission, {
      operation: 'message',
      destination: to,
      requestId: id,
      fingerprint,
    });
  } catch (refusal) {
    // The status comes last and overrides the one from failedOutcome: the carrier has not been
    // asked yet, so the text is certainly not out. The record is settled before the refusal goes
    // on to the requester.
    settleDispatch(stored, { ...failedOutcome(refusal), status: 'failed' });
    throw refusal;
  }
  return dispatchToCarrier(stored, apiKey, (sent) => providers.send(sent));
}

async function routeOf(
  providers: Pick<LivePhoneProviders, 'smsRoute'>,
  number: string,
): Promise<SmsRoute> {
  // Without a lookup, or when it gives nothing, the route is "off-net". A lookup that throws stops
  // the text before its id is claimed.
  try {
    return (await providers.smsRoute?.(number)) ?? 'off-net';
  } catch {
    throw providerError(smsPolicyUnavailable());
  }
}
