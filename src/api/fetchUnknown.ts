import { httpFetch } from '@/platform/http';
import { telemetryHeaders, trackControlRequestStage } from '@/telemetry';
import { apiBaseUrl } from './apiBaseUrl';
import { authenticatedRequestHeaders } from './authenticatedHeaders';
import { channelUpdateGeneration, observeChannelResponse } from './channelUpdateState';
import { parsedJson } from './parsedJson';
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

/** Sends one request and reads its whole answer, of which nothing is known yet; the signal ends both. */
export async function fetchUnknown(
  request: ServiceRequest,
  signal: AbortSignal,
  extraHeaders: Record<string, string> = {},
): Promise<unknown> {
  const { path, body, requestId, onDispatch } = request;
  const generation = channelUpdateGeneration();
  const isPost = body !== undefined;

  trackControlRequestStage(path, requestId, 'auth_started');
  const { credentials, headers } = await authenticatedRequestHeaders(isPost);
  trackControlRequestStage(path, requestId, 'auth_ready');
  const address = `${apiBaseUrl()}${path}`;
  const init = {
    method: isPost ? 'POST' : 'GET',
    ...(isPost && { body: JSON.stringify(body) }),
    credentials,
    headers: { ...headers, ...telemetryHeaders(requestId), ...extraHeaders },
    signal,
  };
  if (signal.aborted) throw callerAbort(signal);
  onDispatch?.();

  trackControlRequestStage(path, requestId, 'sent');
  const response = await httpFetch(address, init);
  trackControlRequestStage(path, requestId, 'headers');
  return readUnknownResponse(request, response, generation);
}

/** The answer's JSON, or nothing; any answer but a success is thrown. */
export async function readUnknownResponse(
  { path, body, requestId }: ServiceRequest,
  response: Response,
  generation: number,
): Promise<unknown> {
  const opensStream = body === undefined && path.split('?', 1)[0]!.endsWith('/events');
  if (opensStream && response.status === 200) {
    // Only asks whether the stream can be opened; whoever follows it opens one of its own.
    observeChannelResponse(path, 200, undefined, generation);
    response.body?.cancel().catch(() => {});
    return undefined;
  }
  const answer = parsedJson(await response.text());
  trackControlRequestStage(path, requestId, 'body');
  observeChannelResponse(path, response.status, answer, generation);
  if (!response.ok) throw responseFailure(response, answer);
  return answer;
}
