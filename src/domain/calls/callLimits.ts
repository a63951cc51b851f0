import { clamp } from '../base/clamp';
import { configuredWholeNumber } from '../base/configuredNumber';
import type { LiveCallRecord } from './callRecord';

export const carrierMaxCallSeconds = 4 * 60 * 60;
export const defaultCallHardLimitSeconds = carrierMaxCallSeconds;
const leastCallHardLimitSeconds = 60 * 60;

/** What a call may run over before its limit counts as passed. */
const limitGraceMs = 2 * 60_000;

/** The configured hard limit of every call, within what the carrier allows. */
export function callHardLimitSeconds(configured: string | undefined): number {
  const seconds = configuredWholeNumber(configured) ?? defaultCallHardLimitSeconds;
  return clamp(seconds, leastCallHardLimitSeconds, carrierMaxCallSeconds);
}

/** When the call has used up its own limit. */
export function callLimitAt(
  call: Pick<LiveCallRecord, 'createdAt' | 'maxDurationSeconds'>,
): number {
  return limitAt(call, call.maxDurationSeconds);
}

/** When the call has used up what any call may. */
export function callHardLimitAt(
  call: Pick<LiveCallRecord, 'createdAt'>,
  hardLimitSeconds = defaultCallHardLimitSeconds,
): number {
  return limitAt(call, hardLimitSeconds);
}

function limitAt(call: Pick<LiveCallRecord, 'createdAt'>, seconds: number): number {
  return call.createdAt + seconds * 1000 + limitGraceMs;
}
