/*
 * Turns an untyped payload about a call into a flat record of permitted values. The payload's
 * state picks a list of readings, each naming a source field, an output key and a rule, and a
 * shared helper copies the fields whose rule holds. A state without its own list falls back to a
 * general one. Media diagnostics take their rules from the allow list, through a check that is
 * also exported for single values.
 */
import { mediaDiagnosticRules } from './allowLists';
import {
  isFlag,
  isFromZero,
  isOneOf,
  isTelemetryValue,
  matches,
  type TelemetryValue,
  type ValueRule,
} from './valueRules';

type Payload = Readonly<Record<string, unknown>>;

/** One property of the result: read from a field of the payload, kept when its rule holds. */
type Reading = { key: string; from: string; rule: ValueRule };

/**
 * `from` is given only where the payload's field has another name than the output key, as with
 * `request_id` read from `requestId`.
 */
const read = (key: string, rule: ValueRule, from = key): Reading => ({ key, from, rule });

/**
 * The rule is looked up under the output key: `timed_out` has to be in mediaDiagnosticRules, while
 * `timedOut` only says where the value is found. Comparing with undefined keeps an allowed `false`
 * or 0.
 */
const readDiagnostic = (key: string, from = key) =>
  read(key, (value) => safeMediaDiagnostic(key, value) !== undefined, from);

const isNumber: ValueRule = (value) => Number.isFinite(value);
const isWord = matches(/^[A-Za-z_]{1,64}$/);

/**
 * The unknown key type lets a state be looked up before its type is checked; a number or a missing
 * state finds no entry.
 */
const readings: ReadonlyMap<unknown, readonly Reading[]> = new Map([
  [
    'nativeControlTiming',
    [
      read(
        'operation',
        isOneOf('claim', 'end', 'hangup', 'leave', 'invitation-status', 'call-status'),
      ),
      read('request_id', matches(/^[0-9A-Fa-f-]{36}$/), 'requestId'),
      read('started_at_ms', isFromZero, 'startedAtMs'),
      read('duration_ms', isFromZero, 'durationMs'),
      read('dns_ms', isFromZero, 'dnsMs'),
      read('connect_ms', isFromZero, 'connectMs'),
      read('tls_ms', isFromZero, 'tlsMs'),
      read('sent_after_ms', isFromZero, 'sentAfterMs'),
      read('headers_after_ms', isFromZero, 'headersAfterMs'),
      read('connection_reused', isFlag, 'connectionReused'),
      read('outcome', isOneOf('returned', 'failed')),
    ],
  ],
  [
    'systemCommandOutcome',
    [
      read('action', isOneOf('answer', 'decline', 'end', 'hold', 'mute', 'unknown')),
      read('source', isOneOf('notification', 'telecom', 'unknown')),
      read('outcome', isOneOf('performed', 'refused', 'failed')),
    ],
  ],
  [
    'roomDisconnected',
    [
      read(
        'error_kind',
        isOneOf(
          'UNKNOWN_REASON',
          'CLIENT_INITIATED',
          'DUPLICATE_IDENTITY',
          'SERVER_SHUTDOWN',
          'PARTICIPANT_REMOVED',
          'ROOM_DELETED',
          'STATE_MISMATCH',
          'JOIN_FAILURE',
          'MIGRATION',
          'SIGNAL_CLOSE',
          'ROOM_CLOSED',
          'USER_UNAVAILABLE',
          'USER_REJECTED',
          'SIP_TRUNK_FAILURE',
          'CONNECTION_TIMEOUT',
          'MEDIA_FAILURE',
          'RECONNECT_TIMEOUT',
        ),
      ),
    ],
  ],
  [
    'prewarmFailed',
    [
      readDiagnostic('error_type', 'errorType'),
      read('stage', isOneOf('connect', 'identity', 'subscribe', 'deadline')),
    ],
  ],
  [
    'mediaFailed',
    [
      readDiagnostic('timed_out', 'timedOut'),
      readDiagnostic('timeout_ms', 'timeoutMs'),
      readDiagnostic('reason'),
      read('stage', isOneOf('prepare', 'audioSession', 'activate')),
    ],
  ],
]);

/**
 * Kept out of the systemCommandOutcome list because it applies only to a failed outcome. An
 * `error_kind` beside `performed` or `refused` is dropped.
 */
const commandFailure = read(
  'error_kind',
  isOneOf(
    'deadline_exceeded',
    'handler_failed',
    'unknown_conversation',
    'invalid_arguments',
    'unsupported',
    'conversation',
    'unknown',
  ),
);

/**
 * Here the state is arbitrary input, so it has to pass isWord like any other field and is left out
 * if it doesn't.
 */
const ordinaryReadings = [
  read('platformCallRemaining', isFlag),
  read('state', isWord),
  read('error_kind', isWord),
  read('duration_ms', isNumber),
  read('attempt_count', isNumber),
  read('core_error_code', isNumber),
];

/** What the native voice module tells of a call's course, without whose call it was. */
export function safeConversationTelemetry(payload: unknown): Record<string, TelemetryValue> {
  if (typeof payload !== 'object' || payload === null) return {};
  const told = payload as Payload;
  const ofState = readings.get(told.state);
  if (!ofState) return readAll(ordinaryReadings, told);
  const failedCommand = told.state === 'systemCommandOutcome' && told.outcome === 'failed';
  // The cast holds because a hit in the map means the state equals one of its string keys.
  return {
    state: told.state as string,
    ...readAll(failedCommand ? [...ofState, commandFailure] : ofState, told),
  };
}

/** The value when it may be told under this key of a media failure. */
export function safeMediaDiagnostic(key: string, value: unknown): TelemetryValue | undefined {
  // A key without a rule yields undefined, so its value is refused rather than let through.
  return isTelemetryValue(value) && mediaDiagnosticRules.get(key)?.(value) ? value : undefined;
}

function readAll(wanted: readonly Reading[], payload: Payload): Record<string, TelemetryValue> {
  const kept = wanted.filter(({ from, rule }) => rule(payload[from]));
  return Object.fromEntries(kept.map(({ key, from }) => [key, payload[from] as TelemetryValue]));
}
