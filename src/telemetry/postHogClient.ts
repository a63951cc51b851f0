import {
  PostHog,
  PostHogPersistedProperty,
  type CaptureLogOptions,
  type PostHogOptions,
} from 'posthog-react-native';
import { keyValueStorage } from '@/platform/keyValueStorage';
import type { Deployment } from './deployment';
import { deploymentTelemetryProperties, sanitizeLog, sanitizeTelemetry } from './sanitizeTelemetry';
import type { TelemetryClient, TelemetryProperties } from './telemetryQueue';

type Message = NonNullable<Parameters<PostHog['capture']>[1]>;

const kept = PostHogPersistedProperty;
const ofPerson = [
  kept.AnonymousId,
  kept.DistinctId,
  kept.PersonMode,
  kept.EnablePersonProcessing,
  kept.Props,
];

/**
 * The client files every event under its person of the moment, and in that person's session. One
 * that names an earlier person goes to that person, outside any session.
 */
class OwnerAwarePostHog extends PostHog {
  /** The client's first step once it has read what it kept, before it sends or records anything. */
  protected override setupBootstrap(): void {
    // Nothing may go out under a person kept from an earlier run, before we say who it is now.
    if (this.getPersistedProperty(kept.PersonMode) !== 'identified') return;
    for (const property of ofPerson) this.setPersistedProperty(property, null);
  }

  protected override processBeforeEnqueue(message: Message): Message | null {
    const sent = super.processBeforeEnqueue(message);
    const properties = sent?.properties as Message | undefined;
    if (typeof properties?.distinct_id !== 'string') return sent;
    return {
      ...sent,
      distinct_id: properties.distinct_id,
      properties: { ...properties, $session_id: '' },
    };
  }
}

export async function loadTelemetryClient(
  projectKey: string,
  endpoint: string,
  deployment: Deployment,
): Promise<TelemetryClient> {
  const client = new OwnerAwarePostHog(projectKey, nativeTelemetryOptions(endpoint, deployment));
  await client.ready();
  await client.register(deployment);

  const registerInBackground = (properties: TelemetryProperties) =>
    void client.register(properties).catch(() => {});

  return {
    capture: (event, properties) => {
      client.capture(event, { ...deployment, ...properties });
      client.captureLog(telemetryEventLog(event, properties, deployment));
    },
    identify: (owner, qa = false) => {
      registerInBackground({
        ...deployment,
        qa_account: qa,
        ...(qa && { environment: 'qa' }),
      });
      client.identify(owner);
    },
    reset: () => {
      client.reset();
      registerInBackground(deployment);
    },
    captureException: (error) => {
      client.captureException(error, deployment);
      client.flush().catch(() => {});
    },
    context: () => ({ distinctId: client.getDistinctId(), sessionId: client.getSessionId() }),
    log: (level, attributes) =>
      client.captureLog({
        body: 'Client console output (content redacted)',
        level,
        attributes: { ...attributes, ...deployment },
      }),
  };
}

/** The log record that goes out beside an event, so that logs alone tell the whole story. */
export function telemetryEventLog(
  event: string,
  properties: TelemetryProperties,
  deployment: Deployment,
): CaptureLogOptions {
  return {
    body: event,
    level: properties.outcome === 'failure' ? 'error' : 'info',
    attributes: { ...deployment, ...properties },
  };
}

export function nativeTelemetryOptions(endpoint: string, deployment: Deployment): PostHogOptions {
  return {
    host: endpoint,
    customStorage: keyValueStorage,
    captureAppLifecycleEvents: false,
    // A recording is made of screenshots, which the filters below never see. The recorder covers texts
    // and images in them; whatever else shows a face or a number has to be `unrecorded`.
    enableSessionReplay: deployment.environment !== 'ci',
    sessionReplayConfig: {
      maskAllTextInputs: true,
      maskAllImages: true,
      maskAllSandboxedViews: true,
      // Drops a picture taken while the window is laid out, which would get no covers.
      verifyScreenshotMaskAlignment: true,
      // On a keypad they would tell the number.
      captureTouches: false,
      captureLog: false,
      captureNetworkTelemetry: false,
      throttleDelayMs: 2_000,
    },
    // The texts of notifications would pass the filters by, too.
    capturePushNotificationOpened: false,
    capturePushNotificationSubscriptions: false,
    preloadFeatureFlags: false,
    disableRemoteFeatureFlags: true,
    disableSurveys: true,
    disableGeoip: true,
    personProfiles: 'identified_only',
    setDefaultPersonProperties: false,
    flushAt: 20,
    flushInterval: 15_000,
    maxQueueSize: 100,
    maxBatchSize: 50,
    fetchRetryCount: 1,
    requestTimeout: 5_000,
    errorTracking: {
      autocapture: {
        uncaughtExceptions: true,
        unhandledRejections: true,
        console: false,
        nativeCrashes: false,
      },
      exceptionSteps: { enabled: false },
    },
    before_send: (event) =>
      sanitizeTelemetry({
        ...event,
        properties: deploymentTelemetryProperties(event.properties ?? {}, deployment) as Message,
      }),
    logs: {
      serviceName: 'vizez-native',
      serviceVersion: deployment.vizez_release,
      maxBufferSize: 100,
      rateCap: { maxLogs: 100, windowMs: 10_000 },
      beforeSend: (log) =>
        sanitizeLog({
          ...log,
          attributes: deploymentTelemetryProperties(log.attributes ?? {}, deployment) as Message,
        }),
    },
  };
}
