// Only a service runs this, never the app.

import { isPlainObject } from '../../base/plainObject';

/** The request ids under which the writes of a key are kept, taken from path or body. */

const idRule = /^[A-Za-z0-9_-]{1,100}$/;

export function apiKeyRequestCallId(path: string, body: unknown): string | undefined {
  if (path === '/v1/calls') return idIn(body, 'requestId');
  return path === '/v1/calls/end' ? idIn(body, 'id') : undefined;
}

export function apiKeyRequestMessageId(path: string, body: unknown): string | undefined {
  return path === '/v1/messages' ? idIn(body, 'requestId') : undefined;
}

export function apiKeyRequestTaskId(path: string, body: unknown): string | undefined {
  const tasks = '/v1/outbound-tasks';
  if (path.startsWith(`${tasks}/`)) return validId(path.slice(tasks.length + 1).split('/')[0]);
  return path === tasks ? idIn(body, 'requestId') : undefined;
}

/** The call or text that a request makes. */
export function apiKeyWriteRequest(
  path: string,
  body: unknown,
): { kind: 'call' | 'message'; id: string } | undefined {
  if (path !== '/v1/calls' && path !== '/v1/messages') return undefined;
  const id = idIn(body, 'requestId');
  return id === undefined ? undefined : { kind: path === '/v1/calls' ? 'call' : 'message', id };
}

function idIn(body: unknown, field: 'requestId' | 'id'): string | undefined {
  return isPlainObject(body) ? validId(body[field]) : undefined;
}

function validId(value: unknown): string | undefined {
  return typeof value === 'string' && idRule.test(value) ? value : undefined;
}
