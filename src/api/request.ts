import { randomUUID } from 'expo-crypto';
import type { z } from 'zod';
import { requiredCallCapabilityScope } from '@/domain';
import { observeApiRequest, trackControlRequestStage } from '@/telemetry';
import { nativeCredentialLifetime } from './auth/authClient';
import { callCapability, invalidateCallCapability } from './callCapability';
import { getDeviceId } from './deviceIdentity';
import { fetchUnknown, type ServiceRequest } from './fetchUnknown';
import { RequestTimeout, withRequestDeadline } from './requestDeadline';
import { failureStatus } from './responseFailure';
import { sessionUnauthorized } from './sessionUnauthorized';

const END_STATUS_DEADLINE_MS = 700;

/**
 * The one way to the service. With a body the request is a POST, without one a GET; the answer is
 * its JSON, or nothing. Nothing is sent when `onDispatch`, called last, throws. Nothing is retried.
 */
export async function request(
  path: string,
  body?: unknown,
  signal?: AbortSignal,
  onDispatch?: () => void,
): Promise<unknown> {
  try {
    return await travel({ path, body, onDispatch, wordsWillDo: body !== undefined }, signal);
  } catch (error) {
    const callId = endedCallId(path, body);
    const timedOut = error instanceof RequestTimeout;
    if (timedOut && callId !== undefined && (await endConfirmed(path, callId))) return { ok: true };
    throw error;
  }
}

/** The same, with the answer read as a record; one that doesn't fit fails. */
export async function requestSchema<Schema extends z.ZodType>(
  path: string,
  schema: Schema,
  body?: unknown,
  signal?: AbortSignal,
  onDispatch?: () => void,
): Promise<z.output<Schema>> {
  return travel({ path, body, onDispatch }, signal, (answer) => schema.parse(answer));
}

async function travel<Answer = unknown>(
  given: Omit<ServiceRequest, 'requestId'>,
  signal: AbortSignal | undefined,
  read: (answer: unknown) => Answer = (answer) => answer as Answer,
): Promise<Answer> {
  const sent = { ...given, requestId: randomUUID() };
  trackControlRequestStage(sent.path, sent.requestId, 'created');
  return observeApiRequest(
    sent.path,
    async () => read(await requestUnknown(sent, signal)),
    sent.requestId,
  );
}

/** Adds what the path needs, and tells whoever must know that the service refused the session. */
export async function requestUnknown(
  sent: ServiceRequest,
  signal: AbortSignal | undefined,
): Promise<unknown> {
  const method = sent.body === undefined ? 'GET' : 'POST';
  const scope = requiredCallCapabilityScope(method, sent.path);
  const credential = nativeCredentialLifetime.getSnapshot().version;
  try {
    return await withRequestDeadline(signal, async (ended, endIfOver) => {
      const headers = scope && (await capabilityHeaders(sent));
      endIfOver();
      return fetchUnknown(sent, ended, headers);
    });
  } catch (error) {
    if (failureStatus(error) === 401) {
      invalidateCallCapability();
      // A late refusal of a credential that has been replaced says nothing about the new one.
      const current = nativeCredentialLifetime.getSnapshot().version === credential;
      if (!scope && current) sessionUnauthorized();
    }
    throw error;
  }
}

async function capabilityHeaders({
  path,
  requestId,
}: ServiceRequest): Promise<Record<string, string>> {
  const ownId = await getDeviceId();
  trackControlRequestStage(path, requestId, 'device_ready');
  const { token, deviceId } = await callCapability.get(ownId);
  trackControlRequestStage(path, requestId, 'capability_ready');
  return { 'X-Vuvov-Call-Capability': token, 'X-Vuvov-Device': deviceId };
}

/** The call that a request was to end, unless it only asked how the ending went. */
function endedCallId(path: string, body: unknown): unknown {
  if (!path.endsWith('/calls/end') || typeof body !== 'object' || body === null) return undefined;
  return 'id' in body && !('action' in body) ? body.id : undefined;
}

/** Whether a call has ended although the answer to the request never came. */
async function endConfirmed(path: string, id: unknown): Promise<boolean> {
  try {
    const limit = AbortSignal.timeout(END_STATUS_DEADLINE_MS);
    const status = await request(path, { id, action: 'status' }, limit);
    const { callId, endConfirmed } = (status ?? {}) as Record<string, unknown>;
    return callId === id && endConfirmed === true;
  } catch {
    return false;
  }
}
