import { isRefusedCallCommand } from './callCommand';
import type { LogLevel } from './consoleDiagnostics';
import { errorKind, errorName } from './errorKind';
import type { TelemetryValue } from './valueRules';

export type TelemetryProperties = Record<string, TelemetryValue>;

export type TelemetryContext = { distinctId: string; sessionId: string };

/** What the queue needs of the analytics service's client. */
export type TelemetryClient = {
  capture(event: string, properties: TelemetryProperties): void;
  identify(owner: string, qa?: boolean): void;
  reset(): void;
  captureException(error: unknown): void;
  context(): TelemetryContext;
  log?(level: LogLevel, attributes: TelemetryProperties): void;
};

type Schedule = (callback: () => void) => void;

type QueueEntry = {
  /** The account that was signed in when this happened. */
  owner: string | null;
  /** Whether the entry is the change to that account itself. */
  transition?: true;
  send(client: TelemetryClient): void;
};

const longestQueue = 64;

const soon: Schedule = (callback) => void setTimeout(callback, 0);

/**
 * Everything the app measures waits here and is sent in order, each under the account it happened
 * in. Nobody waits for it, and nothing in it ever throws at the app.
 */
export class VizezTelemetry {
  private queue: QueueEntry[] = [];
  private owner: string | null = null;
  private readonly qaOwners = new Set<string>();
  /** The account that the client knows as its person. */
  private appliedOwner: string | null = null;
  private started = false;
  private pending = false;
  private client: TelemetryClient | undefined;

  constructor(
    private readonly load: () => Promise<TelemetryClient>,
    private readonly schedule: Schedule = soon,
  ) {}

  private readonly drain = (): void => {
    this.pending = false;
    const { client, queue } = this;
    if (!client) return;
    this.queue = [];
    for (const entry of queue) {
      attempt(() => {
        if (entry.transition) this.applyOwner(entry.owner);
        entry.send(client);
      });
    }
    attempt(() => this.applyOwner(this.owner));
  };

  private applyOwner(owner: string | null): void {
    if (!this.client || owner === this.appliedOwner) return;
    if (this.appliedOwner !== null) {
      this.client.reset();
      this.appliedOwner = null;
    }
    if (owner !== null) this.client.identify(owner, this.qaOwners.has(owner));
    this.appliedOwner = owner;
  }

  private enqueue(entry: QueueEntry): void {
    if (this.queue.length >= longestQueue) {
      // An account change that got lost would file what follows under the wrong person.
      const oldest = this.queue.findIndex(({ transition }) => !transition);
      this.queue.splice(Math.max(oldest, 0), 1);
    }
    this.queue.push(entry);
    if (!this.client || this.pending) return;
    this.pending = true;
    this.schedule(this.drain);
  }

  start(): void {
    if (this.started) return;
    this.started = true;
    this.schedule(() => {
      this.load().then(
        (client) => {
          this.client = client;
          this.drain();
        },
        () => {
          this.queue = [];
        },
      );
    });
  }

  identify(owner: string | null, qa = false): void {
    if (owner !== null && qa) this.qaOwners.add(owner);
    this.owner = owner;
    this.enqueue({ owner, transition: true, send: () => {} });
  }

  capture(event: string, properties: TelemetryProperties = {}): void {
    this.captureFor(this.owner, event, properties);
  }

  /** The properties of something that happened under an account, judged when it is sent. */
  private forOwner(owner: string | null, properties: TelemetryProperties): TelemetryProperties {
    const qa = owner !== null && this.qaOwners.has(owner);
    const departed = owner !== null && owner !== this.appliedOwner;
    return {
      ...properties,
      ...(qa && { environment: 'qa', qa_account: true }),
      ...(departed && { distinct_id: owner, $session_id: '', $window_id: '' }),
    };
  }

  context(): TelemetryContext | undefined {
    try {
      return this.client?.context();
    } catch {
      return undefined;
    }
  }

  log(level: LogLevel, attributes: TelemetryProperties): void {
    const { owner } = this;
    this.enqueue({
      owner,
      send: (client) => client.log?.(level, this.forOwner(owner, attributes)),
    });
  }

  exception(error: unknown): void {
    this.start();
    this.enqueue({ owner: this.owner, send: (client) => client.captureException(error) });
  }

  /** Begins to time an operation; the function that comes back ends it, once. */
  begin(operation: string): (error?: unknown) => void {
    const { owner } = this;
    const startedAt = performance.now();
    let finished = false;
    this.captureFor(owner, 'vizez_operation_started', { operation });
    return (error) => {
      if (finished) return;
      finished = true;
      this.captureFor(owner, 'vizez_operation_finished', {
        operation,
        duration_ms: Math.round(performance.now() - startedAt),
        ...operationOutcome(error),
      });
    };
  }

  private captureFor(owner: string | null, event: string, properties: TelemetryProperties): void {
    this.enqueue({
      owner,
      send: (client) => client.capture(event, this.forOwner(owner, properties)),
    });
  }
}

export function createVizezTelemetry(
  load: () => Promise<TelemetryClient>,
  schedule?: Schedule,
): VizezTelemetry {
  return new VizezTelemetry(load, schedule);
}

function operationOutcome(error: unknown): TelemetryProperties {
  if (error == null) return { outcome: 'success' };
  if (isRefusedCallCommand(error)) return { outcome: 'refused', error_kind: 'refused' };
  const outcome = errorName(error) === 'AbortError' ? 'cancelled' : 'failure';
  return { outcome, error_kind: errorKind(error) };
}

function attempt(step: () => void): void {
  try {
    step();
  } catch {
    // A measurement that can't be sent is lost; the next one still goes.
  }
}
