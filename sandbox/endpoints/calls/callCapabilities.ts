/*
 * Issues the tokens with which a device may command calls, and checks them. A token is random and
 * says nothing by itself: its claims stay here, stored under the token for the account that asked.
 * `requireCallCapability` finds those claims again, has the domain compare them with the account,
 * device, scope and time of the request, and answers a mismatch with a 401.
 */
import { randomBytes } from 'node:crypto';
import {
  authorizeCallCapability,
  type CallCapabilityClaims,
  CallCapabilityRequest,
  InvalidCallCapability,
  requiredCallCapabilityScope,
} from '@/domain/accounts/callCapability';
import { decode } from '@/domain/base/record';
import { LiveError } from '@/domain/calls/liveError';
import { type Account, perAccount } from '../../account';
import { type Call, post } from '../../endpoint';

const lifetimeMs = 5 * 60_000;
const clockSkewMs = 5000;

const issuedTo = perAccount(() => new Map<string, CallCapabilityClaims>());

export const callCapabilityEndpoints = [
  post('/v1/capabilities/calls', ({ actor, body }) => {
    const request = decode(CallCapabilityRequest, body);
    if (!request) {
      const error = 'This device cannot ask for calls like this.';
      return Response.json({ error, retryable: false }, { status: 400 });
    }
    // Read once for both times, so that a token issued at 12:00:00 expires at 12:05:00 exactly and
    // its lifetime cannot exceed the maximum that is checked later.
    const issuedAt = Date.now();
    const claims: CallCapabilityClaims = {
      version: 1,
      issuer: 'vizez-app',
      audience: 'vizez-call-control',
      ownerAccountId: actor.id,
      deviceId: request.deviceId,
      sessionId: randomBytes(16).toString('hex'),
      nonce: randomBytes(16).toString('hex'),
      issuedAt,
      expiresAt: issuedAt + lifetimeMs,
      scopes: request.scopes,
    };
    const token = randomBytes(32).toString('base64url');
    issuedTo(actor).set(token, claims);
    return { token, expiresAt: claims.expiresAt };
  }),
];

/** Refuses a command on a call that comes without the capability it needs. */
export function requireCallCapability(
  actor: Account,
  { method, path, headers }: Pick<Call, 'method' | 'path' | 'headers'>,
): void {
  const scope = requiredCallCapabilityScope(method, path);
  // Requests for which the domain names no scope pass without a capability.
  if (!scope) return;
  // The search is limited to the acting account's tokens, so one issued to somebody else counts as
  // unknown.
  const claims = issuedTo(actor).get(headers.get('X-Vuvov-Call-Capability') ?? '');
  try {
    // Thrown inside the `try` so that an unknown token gets the same answer as one whose claims do
    // not fit.
    if (!claims) throw new InvalidCallCapability({ reason: 'identity' });
    authorizeCallCapability(claims, {
      ownerAccountId: actor.id,
      deviceId: headers.get('X-Vuvov-Device') ?? '',
      scope,
      maximumLifetimeMs: lifetimeMs,
      now: Date.now(),
      clockSkewMs,
    });
  } catch (error) {
    // Other errors go on unchanged; as a 401 they would send the app for a new permission that
    // does not help.
    if (!(error instanceof InvalidCallCapability)) throw error;
    throw new LiveError({
      status: 401,
      message: 'This device needs a new permission for calls.',
      unsent: true,
    });
  }
}
