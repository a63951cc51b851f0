// Only a service runs this, never the app.

import { z } from 'zod';
import { CountryCode } from '../../base/countryCode';
import { isPlainObject } from '../../base/plainObject';
import { RequestId } from '../../base/requestId';
import { textLimit } from '../../base/textLimit';
import { SpokenLanguage } from '../../calls/assistant/assistantPersona';
import { resultSchemaRefusal } from './resultSchema';

/**
 * The minimum counts characters before any trimming, so a single space passes here.
 */
const text = (most: number) => z.string().min(1).check(textLimit(most));
/**
 * Whole numbers from 1 to `most`, both included.
 */
const upTo = (most: number) => z.int().min(1).max(most);

/** Something that the assistant may reveal to the other party. */
export const PermittedDisclosure = z.object({ value: text(200), description: text(200) });
export type PermittedDisclosure = z.infer<typeof PermittedDisclosure>;

/** The library's own record would drop the name "__proto__" without a word; it is to be refused. */
const Disclosures = z.custom<Record<string, PermittedDisclosure>>(
  (value) =>
    isPlainObject(value) &&
    Object.values(value).every((one) => PermittedDisclosure.safeParse(one).success),
);

/**
 * Settles the form of each field alone. `resultSchema` passes as anything, because its check gives
 * a reason of its own in requestRefusal, and a failed decode gets only one general message.
 */
export const OutboundTaskRequest = z.object({
  requestId: RequestId,
  lineId: z.string().min(1),
  destination: z.string().min(1),
  destinationCountry: CountryCode.optional(),
  objective: text(4000),
  context: z.string().check(textLimit(8000)).optional(),
  permittedDisclosures: Disclosures.optional(),
  resultSchema: z.unknown().optional(),
  maxDurationMinutes: upTo(240).optional(),
  voicemailPolicy: z
    .union([z.literal('hang_up'), z.object({ leaveMessage: text(500) })])
    .optional(),
  dtmfAllowed: z.boolean().optional(),
  language: SpokenLanguage.optional(),
  retry: z
    .object({ onBusyOrNoAnswer: z.object({ maxAttempts: upTo(3), backoffMinutes: upTo(120) }) })
    .optional(),
  startWithinMinutes: upTo(1440).optional(),
});
export type OutboundTaskRequest = z.infer<typeof OutboundTaskRequest>;

/** The assistant's brief is set in these tags: a text that held one could pass for instructions. */
const marker = /<\s*(?:\/\s*)?(?:task|context)\s*>/i;

/**
 * Expects a request that has been decoded, and gives the first reason against it or undefined.
 */
export function requestRefusal({
  objective,
  context = '',
  permittedDisclosures = {},
  resultSchema,
}: OutboundTaskRequest): string | undefined {
  // Catches an objective made only of spaces, which the schema's minimum length lets through.
  if (!objective.trim()) return 'Describe what the task should achieve.';
  // The pattern ignores case and allows spaces inside the tag, so "</ Task >" is caught as well.
  if (marker.test(objective) || marker.test(context))
    return 'The objective and context cannot contain <task> or <context> markers.';
  const disclosures = Object.entries(permittedDisclosures);
  if (disclosures.length > 20) return 'Give at most 20 permitted disclosures.';
  // Names are 1 to 40 characters long. The leading letter also rules out "__proto__", which the
  // custom record check lets through so that it is refused here and not lost.
  if (disclosures.some(([name]) => !/^[a-z][a-z0-9_]{0,39}$/.test(name))) {
    return 'Name each permitted disclosure with lowercase letters, digits and underscores, starting with a letter.';
  }
  // Line breaks and tabs are control characters too, so a value has to be a single line.
  if (disclosures.some(([, { value }]) => /\p{Cc}/u.test(value)))
    return 'A permitted disclosure value cannot contain control characters.';
  // Only undefined means that no schema was given. A null is checked like any other value, and
  // refused.
  return resultSchema === undefined ? undefined : resultSchemaRefusal(resultSchema);
}
