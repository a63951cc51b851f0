/*
 * Holds the tables that say what telemetry may carry: event names, properties free to hold any
 * plain value, and properties tied to a rule for their value. The tables overlap. The three
 * deployment names are also among the free properties, and `duration_ms` is both free and bounded,
 * so a name has to be looked for in each table before its treatment is changed. Everything is
 * built once, when the module loads.
 */
import { isFlag, isFromZero, isOneOf, isWholeUpTo, matches, type ValueRule } from './valueRules';

/** The events that may leave the device. */
export const telemetryEvents: ReadonlySet<unknown> = new Set([
  'vizez_app_opened',
  'vizez_onboarding_step',
  'vizez_account_ready',
  'vizez_app_state',
  'vizez_screen_viewed',
  'vizez_operation_started',
  'vizez_operation_finished',
  'vizez_api_request',
  'vizez_workspace_ready',
  'vizez_voice_state',
  'vizez_voice_quality',
  'vizez_voice_lifecycle',
  'vizez_native_contract',
  'vizez_recording_playback',
  '$identify',
  '$exception',
]);

/** The properties that may leave the device with any plain value. */
export const telemetryProperties: ReadonlySet<string> = new Set([
  'token',
  'distinct_id',
  '$anon_distinct_id',
  '$device_id',
  '$session_id',
  '$window_id',
  '$lib',
  '$lib_version',
  '$is_identified',
  '$process_person_profile',
  '$app_version',
  '$app_build',
  '$os',
  '$os_name',
  '$os_version',
  '$browser',
  '$browser_version',
  'vizez_release',
  'environment',
  'qa_account',
  'vizez_platform',
  'screen',
  'state',
  'operation',
  'outcome',
  'error_kind',
  'duration_ms',
  'attempt_count',
  'core_error_code',
  'platformCallRemaining',
  'status',
  'source',
  'has_history',
  'playback',
  'recovery',
  'has_error',
  'round_trip_ms',
  'jitter_ms',
  'packet_loss_percent',
  'concealed_audio_percent',
  'sample_count',
  'request_id',
  'step',
  'authenticated',
  'level',
  'argument_count',
  'message_code',
]);

/**
 * A map answers only for the names in the table. A plain object would also find inherited ones,
 * such as `constructor`, when asked for a name that came from outside.
 */
const rules = (table: Record<string, ValueRule>): ReadonlyMap<string, ValueRule> =>
  new Map(Object.entries(table));

/** What the build says of itself. A value that fails its rule is dropped, whatever else allows it. */
export const deploymentRules = rules({
  environment: isOneOf('production', 'preview', 'development', 'ci', 'qa'),
  vizez_platform: isOneOf('web', 'ios', 'android', 'windows', 'macos'),
  vizez_release: matches(/^[A-Za-z0-9._-]{1,100}$/),
});

/**
 * These rules are spread into `boundedRules` as well, so an entry added here widens both tables.
 * The pattern for `error_type` takes a class name such as `java.io.IOException`, up to 128
 * characters, but no spaces, which keeps out a message in words.
 */
export const mediaDiagnosticRules = rules({
  stage: isOneOf(
    'connect',
    'identity',
    'subscribe',
    'deadline',
    'prepare',
    'audioSession',
    'activate',
  ),
  error_type: matches(/^[A-Za-z_$][A-Za-z0-9_.$]{0,127}$/),
  timed_out: isFlag,
  timeout_ms: isFromZero,
  reason: isOneOf('publishPermissionNotGranted', 'prejoinCloseFailed'),
});

/** The properties that may leave the device with the values of their rule. */
export const boundedRules: ReadonlyMap<string, ValueRule> = new Map([
  ...mediaDiagnosticRules,
  ...rules({
    action: isOneOf('answer', 'decline', 'end', 'hold', 'mute', 'unknown'),
    search_mode: isOneOf('browse', 'place', 'digits', 'word'),
    result_count: isWholeUpTo(10),
    connection_reused: isFlag,
    at_ms: isFromZero,
    started_at_ms: isFromZero,
    duration_ms: isFromZero,
    dns_ms: isFromZero,
    connect_ms: isFromZero,
    tls_ms: isFromZero,
    sent_after_ms: isFromZero,
    headers_after_ms: isFromZero,
  }),
]);
