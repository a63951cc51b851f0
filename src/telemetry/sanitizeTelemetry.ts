import { boundedRules, deploymentRules, telemetryEvents, telemetryProperties } from './allowLists';
import { reducedExceptionList } from './exceptionList';
import { isTelemetryValue } from './valueRules';

type Properties = Readonly<Record<string, unknown>>;

type CapturedEvent = { event: string; properties?: Properties; distinct_id?: unknown };
type CapturedLog = { body: string; attributes?: Properties };

const snapshotProperties = ['$snapshot_data', '$snapshot_bytes', '$snapshot_source'];

/** What may leave the device of an event: null when nothing may. */
export function sanitizeTelemetry<Event extends CapturedEvent>(
  event: Event | null | undefined,
): Event | null {
  if (!event) return null;
  const snapshot = event.event === '$snapshot';
  if (!snapshot && !telemetryEvents.has(event.event)) return null;
  const given = event.properties ?? {};
  const properties: Record<string, unknown> = allowedProperties(given);
  if (snapshot) {
    for (const key of snapshotProperties) if (key in given) properties[key] = given[key];
  }
  if (event.event === '$exception') {
    properties.$exception_list = reducedExceptionList(given.$exception_list);
  }
  const sent = { ...event, properties } as Event & { $set?: unknown; $set_once?: unknown };
  // An event of an earlier account names that account, not the one signed in now.
  if ('distinct_id' in event && typeof properties.distinct_id === 'string') {
    sent.distinct_id = properties.distinct_id;
  }
  delete sent.$set;
  delete sent.$set_once;
  return sent;
}

/** What may leave the device of a log record: always something, never what was logged. */
export function sanitizeLog<Log extends CapturedLog>(log: Log): Log {
  const { token: _, ...attributes } = allowedProperties(log.attributes ?? {});
  const { distinct_id: person, $session_id: session } = attributes;
  return {
    ...log,
    body: telemetryEvents.has(log.body) ? log.body : 'Client console output (content redacted)',
    attributes: {
      ...attributes,
      'url.full': '[redacted]',
      ...(typeof person === 'string' && {
        posthogDistinctId: person,
        sessionId: typeof session === 'string' ? session : '',
      }),
    },
  };
}

/** The properties with what the build says of itself; a test account's data stays apart. */
export function deploymentTelemetryProperties(
  properties: Properties,
  deployment: Properties,
): Properties {
  const qa = properties.qa_account === true && { environment: 'qa', qa_account: true };
  return { ...properties, ...deployment, ...qa };
}

function allowedProperties(properties: Properties): Properties {
  const allowed = Object.entries(properties).filter(([key, value]) => isAllowed(key, value));
  return { ...Object.fromEntries(allowed), $geoip_disable: true };
}

function isAllowed(key: string, value: unknown): boolean {
  if (deploymentRules.get(key)?.(value) === false) return false;
  return (
    boundedRules.get(key)?.(value) === true ||
    (telemetryProperties.has(key) && isTelemetryValue(value))
  );
}
