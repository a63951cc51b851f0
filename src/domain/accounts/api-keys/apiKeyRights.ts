// Only a service runs this, never the app.

import { taggedError } from '../../base/taggedError';
import type { LiveCallRecord } from '../../calls/callRecord';
import { premiumRateDestination } from '../../calls/destinationRules';
import { blockedIncomingText, type CallerBlockList } from '../../contacts/callerBlockList';
import type { MessageRecord } from '../../messaging/messageRecord';
import { servicePath } from '../servicePaths';
import type { ApiKeyMetadata } from './apiKey';
import type { ApiKeyScope } from './apiKeyScope';

/** The part of a key that its rights depend on. */
export type ApiKeyGrant = Pick<ApiKeyMetadata, 'keyId' | 'scopes'>;

/**
 * A key that fails in several ways carries the first reason that `authorizeApiKey` meets: revoked,
 * expired, route, then scope.
 */
export class ApiKeyDenied extends taggedError('ApiKeyDenied')<{
  reason: 'revoked' | 'expired' | 'route' | 'scope';
}> {}

export class ApiKeyDestinationRefused extends taggedError('ApiKeyDestinationRefused')<{
  number: string;
}> {}

/** The scopes of which a key needs one for a request; nothing when the route is closed to keys. */
export function apiKeyRouteScopes(
  method: string,
  path: string,
): readonly ApiKeyScope[] | undefined {
  const keys = servicePath(path)?.keys;
  // The method is compared with two literals instead of being used as an index, so a method named
  // "constructor" can't reach an inherited property. The comparison is exact, so "get" finds
  // nothing.
  if (method === 'GET') return keys?.GET;
  return method === 'POST' ? keys?.POST : undefined;
}

/**
 * Throws ApiKeyDenied or returns the very key it was given. The key's own state comes before the
 * route, so a dead key gets the same answer on open and closed paths.
 */
export function authorizeApiKey<
  Key extends Pick<ApiKeyMetadata, 'scopes' | 'expiresAt' | 'revokedAt'>,
>(key: Key, { method, path, now }: { method: string; path: string; now: number }): Key {
  if (key.revokedAt !== undefined) throw new ApiKeyDenied({ reason: 'revoked' });
  // The end is exclusive: a key with expiresAt 5 works at 4 and is refused at 5. Without expiresAt
  // it doesn't expire.
  if (key.expiresAt !== undefined && now >= key.expiresAt) {
    throw new ApiKeyDenied({ reason: 'expired' });
  }
  const scopes = apiKeyRouteScopes(method, path);
  // An empty list isn't a closed route: it passes here and fails below with "scope", as no scope
  // can match.
  if (!scopes) throw new ApiKeyDenied({ reason: 'route' });
  if (!apiKeyHoldsAny(key, scopes)) throw new ApiKeyDenied({ reason: 'scope' });
  return key;
}

export function apiKeyHoldsAny(
  key: Pick<ApiKeyGrant, 'scopes'>,
  scopes: readonly ApiKeyScope[],
): boolean {
  return scopes.some((scope) => key.scopes.includes(scope));
}

type ReadableCall = Pick<LiveCallRecord, 'mode' | 'direction' | 'createdByApiKey'>;

/**
 * The right to start calls carries the right to see the delegated ones this very key started.
 * Losing "calls:write" ends that right even for its own calls.
 */
export function apiKeyStartedCall(key: ApiKeyGrant, call: ReadableCall): boolean {
  return (
    key.scopes.includes('calls:write') &&
    call.mode === 'delegate' &&
    call.direction === 'outgoing' &&
    call.createdByApiKey === key.keyId
  );
}

export function apiKeyReadsCall(key: ApiKeyGrant, call: ReadableCall): boolean {
  return (
    key.scopes.includes('calls:read') ||
    (key.scopes.includes('inbound:read') && call.direction === 'incoming') ||
    apiKeyStartedCall(key, call)
  );
}

/**
 * Holding "recordings:read" alone opens no recording, because the call itself must be readable
 * too.
 */
export function apiKeyReadsRecording(key: ApiKeyGrant, call: ReadableCall): boolean {
  return key.scopes.includes('recordings:read') && apiKeyReadsCall(key, call);
}

/**
 * The block list applies under either scope, so even "messages:read" doesn't show a blocked
 * incoming text.
 */
export function apiKeyReadsMessage(
  key: ApiKeyGrant,
  message: Pick<MessageRecord, 'incoming' | 'from' | 'to'>,
  blockList: CallerBlockList,
): boolean {
  return (
    (key.scopes.includes('messages:read') ||
      (key.scopes.includes('inbound:read') && message.incoming)) &&
    !blockedIncomingText(message, blockList)
  );
}

type KeyTask = { createdByApiKey?: string };

export function apiKeyReadsTask(key: ApiKeyGrant, task: KeyTask): boolean {
  return key.scopes.includes('tasks:read') || apiKeyCreatedTask(key, task);
}

/**
 * A task without `createdByApiKey` compares undefined with the key's id and so belongs to no key.
 */
export function apiKeyCreatedTask(key: ApiKeyGrant, task: KeyTask): boolean {
  return key.scopes.includes('tasks:write') && task.createdByApiKey === key.keyId;
}

/** Keeps programs from running up the cost of numbers that charge their callers. */
export function apiKeyMayReach(number: string): void {
  if (premiumRateDestination(number)) throw new ApiKeyDestinationRefused({ number });
}
