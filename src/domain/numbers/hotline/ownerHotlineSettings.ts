/*
 * Turns a settings command of unknown shape into a checked change. The command is decoded first,
 * then compared with `removePin`, and only then laid over the current settings, so a refused
 * command yields no partial change. Nothing is stored here; the expected revision is handed on
 * with the result.
 */
import { z } from 'zod';
import { textLimit } from '../../base/textLimit';
import { presentFields } from '../../base/presentFields';
import { decode } from '../../base/record';
import { taggedError } from '../../base/taggedError';

/**
 * `isTimeZone` is a function declaration and therefore hoisted, which lets this constant use it
 * before its place in the file.
 */
const TimeZone = z.string().check(textLimit(100)).refine(isTimeZone);

/** How owners who call their own line prove who they are. */
export const OwnerHotlineSettings = z.object({
  /** Even when the carrier vouches for the caller ID. */
  alwaysAskForPin: z.boolean(),
  timeZone: TimeZone.optional(),
});
export type OwnerHotlineSettings = z.infer<typeof OwnerHotlineSettings>;

export const defaultOwnerHotlineSettings: OwnerHotlineSettings = { alwaysAskForPin: false };

export const OwnerHotlineSettingsStatus = z.object({
  value: OwnerHotlineSettings,
  revision: z.number(),
  pinSet: z.boolean(),
  cellVerified: z.boolean(),
  cellVerificationId: z.string().nullable(),
  /** Too many wrong PINs came from other phones. */
  otherVizezPinDisabled: z.boolean().optional(),
});
export type OwnerHotlineSettingsStatus = z.infer<typeof OwnerHotlineSettingsStatus>;

/**
 * A string, not a number, because a PIN such as 012345 would lose its leading zero.
 */
export const OwnerHotlinePin = z.string().regex(/^[0-9]{6}$/);

/**
 * The revision, PIN preference and nothing else are required. The greeting name may be empty but
 * holds no control characters, not even a final line break.
 */
const OwnerHotlineCommand = z.object({
  expectedRevision: z.int().min(0),
  alwaysAskForPin: z.boolean(),
  pin: OwnerHotlinePin.optional(),
  reenableOtherPhones: z.boolean().optional(),
  timeZone: TimeZone.optional(),
  greetingName: z
    .string()
    .check(textLimit(100))
    .regex(/^\P{Cc}*$/u)
    .optional(),
});

export type OwnerHotlineSettingsChange = {
  readonly expectedRevision: number;
  readonly settings: OwnerHotlineSettings;
  readonly pin?: string;
  readonly greetingName?: string;
  /**
   * Comes from the caller's argument, not from the command itself.
   */
  readonly removePin: boolean;
  readonly reenableOtherPhones: boolean;
};

export class OwnerHotlineRejected extends taggedError('OwnerHotlineRejected')<{
  reason: 'invalid';
  /** One whole sentence for people. */
  message: string;
}> {}

/** What a settings command changes; throws `OwnerHotlineRejected`. */
export function ownerHotlineSettingsChange(
  input: unknown,
  removePin: boolean,
  current: OwnerHotlineSettings = defaultOwnerHotlineSettings,
): OwnerHotlineSettingsChange {
  const command = decode(OwnerHotlineCommand, input);
  if (!command) {
    throw new OwnerHotlineRejected({
      reason: 'invalid',
      message:
        'Provide the current revision, PIN preference, valid time zone and six digits for a new PIN.',
    });
  }
  // Setting and removing contradict each other, so neither is given precedence.
  if (removePin && command.pin !== undefined) {
    throw new OwnerHotlineRejected({
      reason: 'invalid',
      message: 'A PIN removal cannot also set a new PIN.',
    });
  }
  // Fields the command leaves out keep their current value: with Europe/Paris stored, a command
  // that names only the PIN preference keeps that zone.
  return {
    ...presentFields(command, ['expectedRevision', 'pin', 'greetingName']),
    settings: { ...current, ...presentFields(command, ['alwaysAskForPin', 'timeZone']) },
    removePin,
    reenableOtherPhones: command.reenableOtherPhones === true,
  };
}

function isTimeZone(name: string): boolean {
  try {
    // The constructor throws a RangeError for a zone it doesn't know, so the runtime's own time
    // zone data decides.
    new Intl.DateTimeFormat('en', { timeZone: name });
    return true;
  } catch {
    return false;
  }
}
