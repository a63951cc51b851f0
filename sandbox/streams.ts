/** The open event streams, so that tests can cut them as a dying network would. */
export class Streams {
  #open = new Set<{ send(text: string): void; close(): void; accountId: string }>();

  open(accountId: string): Response {
    const streams = this.#open;
    let stream: { send(text: string): void; close(): void; accountId: string };
    const body = new ReadableStream<Uint8Array>({
      start(controller) {
        const encoder = new TextEncoder();
        stream = {
          accountId,
          send: (text) => controller.enqueue(encoder.encode(text)),
          close: () => controller.close(),
        };
        streams.add(stream);
        stream.send(': open\n\n');
      },
      cancel() {
        streams.delete(stream);
      },
    });
    return new Response(body, { headers: { 'Content-Type': 'text/event-stream' } });
  }

  send(accountId: string, data: unknown): void {
    for (const stream of this.#open)
      if (stream.accountId === accountId) stream.send(`data: ${JSON.stringify(data)}\n\n`);
  }

  cut(): void {
    for (const stream of this.#open) stream.close();
    this.#open.clear();
  }
}
