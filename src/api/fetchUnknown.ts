import { httpFetch } from '@/platform/http';
import { noteServiceTime } from '@/platform/serviceClock';
import { telemetryHeaders, trackControlRequestStage } from '@/telemetry';
import { apiBaseUrl } from './apiBaseUrl';
import { authenticatedRequestHeaders } from './authenticatedHeaders';
import { channelUpdateGeneration, observeChannelResponse } from './channelUpdateState';
import { callerAbort } from './requestDeadline';
import { responseFailure } from './responseFailure';
import { serviceAnswer } from './serviceAnswer';

/** One request as its caller meant it. With a body it is a POST, without one a GET. */
export type ServiceRequest = {
  path: string;
  body?: unknown;
  requestId?: string;
  /** Called just before the request leaves; when it throws, nothing is sent. */
  onDispatch?: () => void;
  /** Nothing in its answer is needed. */
  wordsWillDo?: boolean;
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
  const probe = probesStream(request) ? new AbortController() : undefined;
  const init = {
    method: isPost ? 'POST' : 'GET',
    ...(isPost && { body: JSON.stringify(body) }),
    credentials,
    headers: { ...headers, ...telemetryHeaders(requestId), ...extraHeaders },
    signal: probe ? AbortSignal.any([signal, probe.signal]) : signal,
  };
  if (signal.aborted) throw callerAbort(signal);
  onDispatch?.();

  trackControlRequestStage(path, requestId, 'sent');
  const sentAt = Date.now();
  const response = await httpFetch(address, init);
  noteServiceTime(response.headers, sentAt);
  trackControlRequestStage(path, requestId, 'headers');
  // On the phone, cancelling a body that was never read leaves its connection open.
  return readUnknownResponse(request, response, generation).finally(() => probe?.abort());
}

/** Only asks whether a stream can be opened; whoever follows it opens one of its own. */
function probesStream({ path, body }: ServiceRequest): boolean {
  return body === undefined && path.split('?', 1)[0]!.endsWith('/events');
}

/** The answer's JSON, or nothing where it has no body; any answer but a success is thrown. */
export async function readUnknownResponse(
  { path, body, requestId, wordsWillDo }: ServiceRequest,
  response: Response,
  generation: number,
): Promise<unknown> {
  if (probesStream({ path, body }) && response.status === 200) {
    observeChannelResponse(path, 200, undefined, generation);
    return undefined;
  }
  const { answer } = await serviceAnswer(response, wordsWillDo);
  trackControlRequestStage(path, requestId, 'body');
  observeChannelResponse(path, response.status, answer, generation);
  if (!response.ok) throw responseFailure(response, answer);
  return answer;
}
