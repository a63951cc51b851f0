import { errorKind } from './errorKind';
import { track } from './telemetry';

const namedPaths = new Set([
  '/v1/workspace',
  '/v1/voice/session',
  '/v1/calls/room',
  '/v1/capabilities/calls',
  '/v1/calls',
  '/v1/messages',
  '/v1/numbers/search',
  '/v1/numbers/purchase',
  '/v1/numbers/release',
]);

const callCommand = /^\/v1\/calls\/(?:end|takeover|assistant|follow-up|transcribe|regenerate)$/;

/** A path's name in telemetry, which holds no id. Most paths have none. */
export function apiOperation(path: string): string | undefined {
  if (/^\/v1\/workspaces\/[^/]+\/vizez\/calls\/end$/.test(path)) {
    return '/v1/workspaces/:id/vizez/calls/end';
  }
  return namedPaths.has(path) || callCommand.test(path) ? path : undefined;
}

/** Times a request to the service; its outcome is the caller's as ever. */
export async function observeApiRequest<Value>(
  path: string,
  request: () => Promise<Value>,
  requestId?: string,
): Promise<Value> {
  const startedAt = performance.now();
  const operation = apiOperation(path);
  const timing = () => ({
    duration_ms: Math.round(performance.now() - startedAt),
    ...(requestId && { request_id: requestId }),
  });
  try {
    const value = await request();
    if (operation) {
      track('vizez_api_request', { operation, outcome: 'success', ...timing() });
    }
    return value;
  } catch (error) {
    track('vizez_api_request', {
      operation: operation ?? 'other',
      outcome: 'failure',
      error_kind: errorKind(error),
      ...timing(),
    });
    throw error;
  }
}

/** Marks how far a request has come, where a call waits for it. */
export function trackControlRequestStage(
  path: string,
  requestId: string | undefined,
  step: string,
): void {
  if (path !== '/v1/calls' && path !== '/v1/calls/room' && !path.endsWith('/calls/end')) return;
  track('vizez_api_request', {
    operation: apiOperation(path) ?? 'other',
    step,
    at_ms: Date.now(),
    ...(requestId && { request_id: requestId }),
  });
}
