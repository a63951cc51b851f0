import { z } from 'zod';

import { isE164Number } from '../base/e164';
import { changedNumbers, NumberList } from '../base/numberList';
import { sameData } from '../base/sameData';

/** How long saved call audio is kept. */
export const AudioRetention = z.enum([
  /** Until its normal expiry. */
  'keep',
  /** Until a day after the owner first reviewed the call. */
  'after-review',
  /** Until the transcript and summary are complete. */
  'after-summary',
]);
export type AudioRetention = z.infer<typeof AudioRetention>;

/** Which calls keep their audio. Both lists stay stored, so switching the mode back loses nothing. */
export const CallRecordingSettings = z.object({
  mode: z.enum(['all', 'none']),
  exceptWhenAll: NumberList,
  recordWhenNone: NumberList,
  audioRetention: AudioRetention,
});
export type CallRecordingSettings = z.infer<typeof CallRecordingSettings>;

export const defaultCallRecordingSettings: CallRecordingSettings = {
  mode: 'all',
  exceptWhenAll: [],
  recordWhenNone: [],
  audioRetention: 'keep',
};

export const newAccountCallRecordingSettings: CallRecordingSettings = {
  ...defaultCallRecordingSettings,
  mode: 'none',
};

/** The owner has read the recording notice. */
export const RecordingDisclosure = z.object({
  noticeVersion: z.literal(1),
  acknowledgedAt: z.int().min(0),
});
export type RecordingDisclosure = z.infer<typeof RecordingDisclosure>;

export function storedCallRecordingSettings(value: unknown): CallRecordingSettings {
  return isCallRecordingSettings(value) ? value : defaultCallRecordingSettings;
}

function isCallRecordingSettings(value: unknown): value is CallRecordingSettings {
  return CallRecordingSettings.safeParse(value).success;
}

/** The document as it is saved: its own fields alone, every number once. */
export function normalizeCallRecordingSettings({
  mode,
  exceptWhenAll,
  recordWhenNone,
  audioRetention,
}: CallRecordingSettings): CallRecordingSettings {
  return {
    mode,
    exceptWhenAll: distinct(exceptWhenAll),
    recordWhenNone: distinct(recordWhenNone),
    audioRetention,
  };
}

/** The numbers that the mode in force makes an exception for. */
export function activeRecordingExceptions(settings: CallRecordingSettings): string[] {
  return settings[exceptionList(settings.mode)];
}

/** Adds numbers to a mode's exceptions or takes them out. */
export function setRecordingException(
  settings: CallRecordingSettings,
  numbers: readonly string[],
  add: boolean,
  mode: CallRecordingSettings['mode'] = settings.mode,
): CallRecordingSettings {
  const list = exceptionList(mode);
  const exceptions = changedNumbers(settings[list], numbers, add);
  return sameData(exceptions, settings[list]) ? settings : { ...settings, [list]: exceptions };
}

/** Whether a call with this number keeps its audio, and for how long. */
export function resolveCallAudio(
  settings: CallRecordingSettings = defaultCallRecordingSettings,
  remoteNumber?: string,
): { recordAudio: boolean; audioRetention: AudioRetention } {
  const excepted =
    isE164Number(remoteNumber) && activeRecordingExceptions(settings).includes(remoteNumber);
  return {
    recordAudio: settings.mode === 'all' ? !excepted : excepted,
    audioRetention: settings.audioRetention,
  };
}

function exceptionList(mode: CallRecordingSettings['mode']) {
  return mode === 'all' ? 'exceptWhenAll' : 'recordWhenNone';
}

function distinct(numbers: readonly string[]): string[] {
  return [...new Set(numbers)];
}
