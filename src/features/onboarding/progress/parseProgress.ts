/*
 * Turns stored text into a progress record, or null when it can't be used. Both parsers end in the
 * same schema check; the legacy one first translates old step names.
 */
import { z } from 'zod';
import { isPlainObject, parsedJson } from '@/domain';
import { onboardingSteps, SetupPath, type OnboardingProgress } from './progressRecord';

/** A field that fails is dropped alone: the step is worth resuming without it. */
const lenient = <Field extends z.ZodType>(field: Field) => field.optional().catch(undefined);

/**
 * An optional plus, then 4 to 16 digits without spaces: "1234" passes, "+1 415" does not.
 */
const PhoneNumber = z.string().regex(/^\+?\d{4,16}$/);

const StoredProgress = z.union([
  z.object({ status: z.enum(['done', 'skipped']) }),
  z.object({
    status: z.literal('active'),
    step: z.enum(onboardingSteps),
    number: lenient(PhoneNumber),
    cell: lenient(PhoneNumber),
    carrier: lenient(z.string().regex(/^[a-z0-9-]{2,60}$/)),
    path: lenient(SetupPath),
  }),
]);

/**
 * Only for legacy records: "ready" is also a current step name, and translating it there would
 * send the owner back to "calling".
 */
const renamedSteps = new Map<unknown, string>([
  ['number', 'pick'],
  ['ready', 'calling'],
]);

export function parseProgress(text: string | null | undefined): OnboardingProgress | null {
  return readProgress(parsedJson(text ?? ''));
}

export function parseLegacyProgress(text: string | null | undefined): OnboardingProgress | null {
  const stored = parsedJson(text ?? '');
  if (!isPlainObject(stored)) return null;
  return readProgress({ ...stored, step: renamedSteps.get(stored.step) ?? stored.step });
}

function readProgress(stored: unknown): OnboardingProgress | null {
  return StoredProgress.safeParse(stored).data ?? null;
}
