/** The open event streams, so that tests can cut them as a dying network would. */
export class Streams {
  readonly #open = new Set<ReadableStreamDefaultController<Uint8Array>>();

  open(): Response {
    const streams = this.#open;
    let stream: ReadableStreamDefaultController<Uint8Array>;
    const body = new ReadableStream<Uint8Array>({
      start(controller) {
        stream = controller;
        streams.add(stream);
        stream.enqueue(new TextEncoder().encode(': open\n\n'));
      },
      cancel() {
        streams.delete(stream);
      },
    });
    return new Response(body, { headers: { 'Content-Type': 'text/event-stream' } });
  }

  cut(): void {
    for (const stream of this.#open) stream.close();
    this.#open.clear();
  }
}
