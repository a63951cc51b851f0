import { createParser } from 'eventsource-parser';

export type ServerEvent = { name: string; data: unknown };

/** Cuts the text of an event stream into events whose data is JSON. */
export class ServerEventParser {
  private arrived: ServerEvent[] = [];
  private readonly redactErrors: boolean;
  private readonly parser = createParser({
    onEvent: ({ event = 'message', data }) => {
      if (data) this.arrived.push({ name: event.trim(), data: this.parsed(data) });
    },
  });

  /** With `redactErrors`, a failure doesn't quote the text, which holds people's words. */
  constructor(redactErrors = false) {
    this.redactErrors = redactErrors;
  }

  push(chunk: string): ServerEvent[] {
    this.arrived = [];
    this.parser.feed(chunk);
    return this.arrived;
  }

  private parsed(data: string): unknown {
    try {
      return JSON.parse(data);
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
