export type ServerEvent = { name: string; data: unknown };

/** Cuts the text of an event stream into events whose data is JSON. */
export class ServerEventParser {
  /** The frame under way. It is joined once, when it ends: a frame may be a whole history. */
  private pieces: string[] = [];
  private readonly redactErrors: boolean;

  /** With `redactErrors`, a failure doesn't quote the text, which holds people's words. */
  constructor(redactErrors = false) {
    this.redactErrors = redactErrors;
  }

  push(chunk: string): ServerEvent[] {
    const text = chunk.replaceAll('\r\n', '\n');
    if (text === '') return [];
    const endsFrame =
      text.includes('\n\n') || (text.startsWith('\n') && this.pieces.at(-1)?.endsWith('\n'));
    this.pieces.push(text);
    if (!endsFrame) return [];
    const frames = this.pieces.join('').split('\n\n');
    this.pieces = frames.splice(-1);
    return frames.flatMap((frame) => this.eventOf(frame.split('\n')) ?? []);
  }

  private eventOf(lines: readonly string[]): ServerEvent | undefined {
    const field = (start: string) =>
      lines.filter((line) => line.startsWith(start)).map((line) => line.slice(start.length));
    const data = field('data:')
      .map((line) => line.trimStart())
      .join('\n');
    if (data === '') return undefined;
    try {
      return { name: field('event:')[0]?.trim() ?? 'message', data: JSON.parse(data) };
    } catch (error) {
      throw this.redactErrors ? new Error('Vuvov updates contained invalid JSON.') : error;
    }
  }
}

/** Gives the data of the "workspace" events alone. */
export class WorkspaceEventParser {
  private readonly events: ServerEventParser;

  constructor(redactErrors = false) {
    this.events = new ServerEventParser(redactErrors);
  }

  push(chunk: string): unknown[] {
    return this.events
      .push(chunk)
      .flatMap(({ name, data }) => (name === 'workspace' ? [data] : []));
  }
}
