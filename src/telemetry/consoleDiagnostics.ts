import type { TelemetryValue } from './valueRules';

export type LogLevel = 'debug' | 'info' | 'warn' | 'error';

export type LogSink = (level: LogLevel, attributes: Record<string, TelemetryValue>) => void;

type Method = LogLevel | 'log';
type Output = Record<Method, (...data: unknown[]) => void>;

const methods: readonly Method[] = ['debug', 'info', 'log', 'warn', 'error'];
const noticeEveryMs = 60_000;

/**
 * Tells the sink of every console call, but never what was written. The analytics client's own
 * delivery failures would come back to it this way: they become one short notice a minute.
 */
export function installNativeConsoleDiagnostics(
  console: Output,
  sink: LogSink,
  clock: () => number = Date.now,
): void {
  const notice = console.info.bind(console);
  let failures = 0;
  let noticedAt = -Infinity;

  const noteFailure = (kind: string) => {
    failures += 1;
    const now = clock();
    if (now - noticedAt < noticeEveryMs) return;
    noticedAt = now;
    notice('VIZEZ_TELEMETRY_DELIVERY_UNAVAILABLE', { error_kind: kind, failure_count: failures });
  };

  for (const method of methods) {
    const write = console[method].bind(console);
    console[method] = (...data) => {
      const failure = method === 'error' ? deliveryFailure(data) : undefined;
      if (failure) return noteFailure(failure);
      write(...data);
      sink(method === 'log' ? 'info' : method, { argument_count: data.length, level: method });
    };
  }
}

/** How the analytics client failed to deliver, when that is what it logs. */
function deliveryFailure([message, error]: readonly unknown[]): string | undefined {
  if (typeof message !== 'string') return undefined;
  if (!/^Error while flushing PostHog(?:$|: message=)/.test(message)) return undefined;
  const { name } = (error ?? {}) as { name?: unknown };
  return name === 'PostHogFetchNetworkError' || name === 'PostHogFetchHttpError' ? name : undefined;
}
