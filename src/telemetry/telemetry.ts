import { installNativeConsoleDiagnostics } from './consoleDiagnostics';
import {
  createVizezTelemetry,
  type TelemetryClient,
  type TelemetryContext,
  type TelemetryProperties,
} from './telemetryQueue';

let preparing: Promise<TelemetryClient> | undefined;
let consoleInstalled = false;

const telemetry = createVizezTelemetry(() => (preparing ??= prepareTelemetryClient()));

/** Loads the analytics client on demand: whoever measures something needn't carry it. */
async function prepareTelemetryClient(): Promise<TelemetryClient> {
  // Not within the start's own script, which the first screen waits for.
  await Promise.resolve();
  const { defaultPostHogHost, defaultPostHogKey, deployment } = await import('./deployment');
  if (!defaultPostHogKey) throw new Error('This build names no telemetry project.');
  const { loadTelemetryClient } = await import('./postHogClient');
  return loadTelemetryClient(defaultPostHogKey, defaultPostHogHost, deployment);
}

export function startTelemetry(): void {
  preparing ??= prepareTelemetryClient();
  // The queue hears of a failure by itself; until it asks, nobody else has to.
  preparing.catch(() => {});
  telemetry.start();
}

/** Tells whose measurements follow: an account id, or null while nobody is signed in. */
export function identifyTelemetry(owner: string | null, qa = false): void {
  telemetry.identify(owner, qa);
}

export function track(event: string, properties?: TelemetryProperties): void {
  telemetry.capture(event, properties);
}

export function trackException(error: unknown): void {
  telemetry.exception(error);
}

/** Begins to time an operation. The function that comes back ends it, with the error if it failed. */
export function beginOperation(operation: string): (error?: unknown) => void {
  return telemetry.begin(operation);
}

/** Times asynchronous work; its result or failure is the caller's as ever. */
export async function observeOperation<Value>(
  operation: string,
  work: () => Promise<Value>,
): Promise<Value> {
  const finish = beginOperation(operation);
  try {
    const value = await work();
    finish();
    return value;
  } catch (error) {
    finish(error ?? new Error('Operation failed'));
    throw error;
  }
}

export function telemetryContext(): TelemetryContext | undefined {
  return telemetry.context();
}

/** The headers by which the service knows a request's telemetry person, session and own id. */
export function telemetryHeaders(requestId?: string): Record<string, string> {
  const { distinctId, sessionId } = telemetryContext() ?? {};
  const headers = {
    'X-PostHog-Distinct-ID': distinctId,
    'X-PostHog-Session-ID': sessionId,
    'X-Vuvov-Request-ID': requestId,
  };
  return Object.fromEntries(
    Object.entries(headers).filter((header): header is [string, string] => Boolean(header[1])),
  );
}

export function installConsoleDiagnostics(): void {
  if (consoleInstalled) return;
  consoleInstalled = true;
  installNativeConsoleDiagnostics(console, (level, attributes) => telemetry.log(level, attributes));
}
