import type { Socket } from 'node:net';
import { matchPath } from './matchPath';
import { overlaid } from './overlaid';

/** What tests make go wrong on the way, for the next `times` requests to one path. */
export type Fault = {
  path: string;
  method?: 'GET' | 'POST';
  /** Wait this long before the request takes effect. */
  delayMs?: number;
  /** Drop the connection before the request took effect, or after, when only the answer is lost. */
  lose?: 'before' | 'after';
  /** Answer this instead, without taking effect. */
  status?: number;
  /** A text is sent as a page, such as a gateway gives in place of the service. */
  body?: unknown;
  headers?: Record<string, string>;
  /** Lay these over the true answer, and over each entry of a list, as a newer service might. */
  fields?: object;
  times?: number;
};

export class Faults {
  #planned: { fault: Fault; left: number }[] = [];

  plan(fault: Fault): void {
    this.#planned.push({ fault, left: fault.times ?? 1 });
  }

  clear(): void {
    this.#planned = [];
  }

  take(method: string, path: string): Fault | undefined {
    const planned = this.#planned.find(
      ({ fault, left }) =>
        left > 0 &&
        (fault.method ?? method) === method &&
        matchPath(fault.path, path) !== undefined,
    );
    if (planned) planned.left -= 1;
    return planned?.fault;
  }
}

export class LostAnswer extends Error {}

/**
 * Ends a connection without an answer. A browser silently repeats a request of which it has heard
 * nothing at all, so it is first sent a head that no client accepts.
 */
export function breakOff(socket: Socket | undefined): void {
  socket?.write('HTTP/1.1 200 OK\r\nContent-Length: 1\r\nContent-Length: 2\r\n\r\n');
  socket?.destroy();
}

export async function withFault(
  fault: Fault | undefined,
  answer: () => Promise<Response>,
): Promise<Response> {
  if (!fault) return answer();
  if (fault.delayMs) await new Promise((resolve) => setTimeout(resolve, fault.delayMs));
  if (fault.lose === 'before') throw new LostAnswer();
  if (fault.status !== undefined) return plannedAnswer(fault);
  const response = await answer();
  if (fault.lose === 'after') throw new LostAnswer();
  if (!fault.fields || !response.ok) return response;
  return Response.json(overlaid(await response.json(), fault.fields), response);
}

function plannedAnswer({ status, body = {}, headers }: Fault): Response {
  if (typeof body !== 'string') return Response.json(body, { status, headers });
  return new Response(body, { status, headers: { 'Content-Type': 'text/html', ...headers } });
}
