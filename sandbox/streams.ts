/** Tells what is new since it was last asked, each by `send`. */
export type StreamSource = (send: (event: string, data: unknown) => void) => void;

/** Timers and the passing of time change things too, so a stream looks instead of being told. */
const lookEveryMs = 40;
const commentEveryMs = 15_000;

/** The open event streams, so that tests can cut or silence them as a dying network would. */
export class Streams {
  /** Muted streams stay open and say nothing, not even comments; afterwards they catch up. */
  muted = false;
  readonly #closers = new Map<() => void, string>();

  open(accountId: string, source: StreamSource): Response {
    let forget = () => {};
    const body = new ReadableStream<Uint8Array>({
      start: (stream) => {
        const write = (frame: string) => stream.enqueue(Buffer.from(`${frame}\n\n`));
        const comment = () => void (this.muted || write(': open'));
        const look = () => {
          if (!this.muted)
            source((name, data) => write(`event: ${name}\ndata: ${JSON.stringify(data)}`));
        };
        const timers = [setInterval(look, lookEveryMs), setInterval(comment, commentEveryMs)];
        for (const timer of timers) timer.unref();
        const close = () => {
          forget();
          stream.close();
        };
        forget = () => {
          timers.forEach(clearInterval);
          this.#closers.delete(close);
        };
        this.#closers.set(close, accountId);
        comment();
        look();
      },
      cancel: () => forget(),
    });
    return new Response(body, { headers: { 'Content-Type': 'text/event-stream' } });
  }

  /** Everybody's, or one account's. */
  cut(accountId?: string): void {
    for (const [close, whose] of this.#closers) if ((accountId ?? whose) === whose) close();
  }
}
