/*
 * Keeps one streaming response open for events from the service and posts reports back as JSON.
 * `open` stores the address and headers that `report` uses later, and hands the response body to
 * `readEvents`, which parses it and passes the events on. `stream` identifies the current
 * connection, so one that was replaced or closed can't change the open state.
 */
import { linePaths, type LineEvent, type LineReport } from '../lineProtocol';
import { nativeError, type System } from '../system';

export type Line = ReturnType<typeof createLine>;

type Hearing = { onEvent(event: LineEvent): void; onChange(): void };

/** The phone's end of the line to the sandbox. */
export function createLine(system: System, { onEvent, onChange }: Hearing) {
  let access: { service: string; headers: Record<string, string> } | undefined;
  let stream: AbortController | undefined;
  let isOpen = false;
  // The tail of the queue. A failed report is swallowed here, so the next one still goes, while
  // its own caller gets the error.
  let reports: Promise<unknown> = Promise.resolve();

  function setOpen(open: boolean) {
    if (open === isOpen) return;
    isOpen = open;
    onChange();
  }

  async function post(report: LineReport, { service, headers }: NonNullable<typeof access>) {
    const response = await fetch(new URL(linePaths.reports, service), {
      method: 'POST',
      headers: { ...headers, 'Content-Type': 'application/json' },
      body: JSON.stringify(report),
    }).catch(() => {
      throw nativeError('VOICE_DISCONNECTED', 'The voice connection was lost.');
    });
    const answer = await response.json().catch(() => ({}));
    if (!response.ok) throw nativeError('CALL_FAILED', answer.error ?? 'The call failed.');
    return answer as object;
  }

  return {
    isOpen: () => isOpen,

    /** A line that is open stays so while its token is replaced. */
    async open(service: string, token: string): Promise<void> {
      const [previous, own] = [stream, new AbortController()];
      stream = own;
      const headers = { Authorization: `Bearer ${token}` };
      const response = await fetch(new URL(linePaths.events, service), {
        headers,
        signal: own.signal,
      }).catch(() => undefined);
      previous?.abort();
      // Only the current connection may mark the line closed. After a token change the old reader
      // ends too, but by then `stream` is the new controller.
      const ended = () => stream === own && setOpen(false);
      if (!response?.ok || !response.body || stream !== own) {
        ended();
        throw nativeError('VOICE_CONNECT', 'The voice service could not be reached.');
      }
      access = { service, headers };
      setOpen(true);
      readEvents(response.body, onEvent).then(ended, ended);
    },

    close(): void {
      stream?.abort();
      stream = undefined;
      access = undefined;
      setOpen(false);
    },

    /** Reports arrive in the order they were made. One that isn't sent has no answer. */
    report(report: LineReport): Promise<object | undefined> {
      // Taken now, so a queued report keeps its address and token even if the line closes before
      // its turn.
      const to = access;
      if (!to || system.offline) return Promise.resolve(undefined);
      const sent = reports.then(() => post(report, to));
      reports = sent.catch(() => {});
      return sent;
    },
  };
}

async function readEvents(body: ReadableStream<Uint8Array>, onEvent: Hearing['onEvent']) {
  const reader = body.getReader();
  const decoder = new TextDecoder();
  let unfinished = '';
  for (let chunk = await reader.read(); !chunk.done; chunk = await reader.read()) {
    // A character or line can be split between chunks: `data: {"n"` and then `:1}` with a newline
    // make one event.
    const lines = (unfinished + decoder.decode(chunk.value, { stream: true })).split('\n');
    unfinished = lines.pop() ?? '';
    for (const line of lines) if (line.startsWith('data:')) onEvent(JSON.parse(line.slice(5)));
  }
}
