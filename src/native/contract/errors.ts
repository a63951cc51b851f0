import { fieldsOf, isAmong } from './unchecked';
import { reportBadValue } from './violations';

export const vizezNativeErrorCodes = [
  'VOICE_BUSY',
  'VOICE_NOT_READY',
  'VOICE_REGISTERING',
  'VOICE_CONNECT',
  'VOICE_DISCONNECTED',
  'VOICE_RESET',
  'NO_CALL',
  'CALL_FAILED',
  'MICROPHONE_DENIED',
  'CALL_NOTIFICATIONS_DENIED',
  'KEYPAD_UNAVAILABLE',
  'AUDIO_ROUTE',
  'OWNER_INCOMPLETE',
  'SURFACE_UNAVAILABLE',
  'INVALID_ARGUMENT',
  'NATIVE_OUTDATED',
  'UNAVAILABLE',
] as const;

export type VizezNativeErrorCode = (typeof vizezNativeErrorCodes)[number];

/** A refusal on the phone's side; the message is a sentence for people. */
export class VizezNativeError extends Error {
  override name = 'VizezNativeError';

  constructor(
    readonly code: VizezNativeErrorCode,
    message: string,
  ) {
    super(message);
  }
}

/** Holds for our own refusals and for those the module itself rejects with. */
export function isVizezNativeError(error: unknown, code: VizezNativeErrorCode): boolean {
  return fieldsOf(error)?.code === code;
}

export function vizezNativeErrorCode(error: unknown): VizezNativeErrorCode | 'UNKNOWN' {
  const code = fieldsOf(error)?.code;
  if (isAmong(vizezNativeErrorCodes, code)) return code;
  if (code !== 'UNKNOWN') reportBadValue('error_code', code);
  return 'UNKNOWN';
}
