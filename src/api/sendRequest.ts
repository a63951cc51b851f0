import { httpFetch } from '@/platform/http';
import { telemetryHeaders, trackControlRequestStage } from '@/shell/telemetry';
import { apiBaseUrl } from './apiBaseUrl';
import { authenticatedRequestHeaders } from './authenticatedHeaders';
import { channelUpdateGeneration, observeChannelResponse } from './channelUpdateState';
import { callerAbort } from './requestDeadline';
import { responseFailure } from './responseFailure';

/** One request as its caller meant it. With a body it is a POST, without one a GET. */
export type ServiceRequest = {
  path: string;
  body?: unknown;
  requestId?: string;
  /** Called just before the request leaves; when it throws, nothing is sent. */
  onDispatch?: () => void;
};

/** Sends one request and reads its whole answer; the signal ends both. */
export async function sendRequest(
  request: ServiceRequest,
  signal: AbortSignal,
  extraHeaders: Record<string, string> = {},
): Promise<unknown> {
  const { path, body, requestId } = request;
  const generation = channelUpdateGeneration();
  const reach = (step: string) => trackControlRequestStage(path, requestId, step);
  const isPost = body !== undefined;

  reach('auth_started');
  const { credentials, headers } = await authenticatedRequestHeaders(isPost);
  reach('auth_ready');
  if (signal.aborted) throw callerAbort(signal);
  request.onDispatch?.();

  reach('sent');
  const response = await httpFetch(`${apiBaseUrl()}${path}`, {
    method: isPost ? 'POST' : 'GET',
    ...(isPost && { body: JSON.stringify(body) }),
    credentials,
    headers: { ...headers, ...telemetryHeaders(requestId), ...extraHeaders },
    signal,
  });
  reach('headers');

  if (!isPost && response.status === 200 && path.split('?', 1)[0]!.endsWith('/events')) {
    // Only asks whether the stream can be opened; whoever follows it opens one of its own.
    observeChannelResponse(path, 200, undefined, generation);
    response.body?.cancel().catch(() => {});
    return undefined;
  }
  const answer = parsedJson(await response.text());
  reach('body');
  observeChannelResponse(path, response.status, answer, generation);
  if (!response.ok) throw responseFailure(response, answer);
  return answer;
}

function parsedJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
