import { z } from 'zod';

import { CallMessageOutcomeSchema } from './callMessageOutcome';

/**
 * The summary of a call comes as parts in which every mention of the owner stands alone, so that it
 * can name the owner or, when the account has no usable name, speak to them as "you".
 */

export const OwnerSummary = z.object({
  parts: z.array(z.object({ text: z.string(), owner: z.boolean() })),
});
export type OwnerSummary = z.infer<typeof OwnerSummary>;

export const AssistantOutcomeSummary = OwnerSummary.extend({
  messageOutcome: CallMessageOutcomeSchema,
});
export type AssistantOutcomeSummary = z.infer<typeof AssistantOutcomeSummary>;

/** The name new accounts carry until their owner gives one. */
export const placeholderAccountName = 'Vuvov owner';

/** The account's name when it tells who the owner is. */
export function accountSummaryName(account: { name?: string; email?: string }): string | undefined {
  const { name, email } = account;
  return name?.trim() && name !== placeholderAccountName && name !== email ? name : undefined;
}

export function renderOwnerSummary(summary: OwnerSummary, ownerName?: string): string {
  if (!ownerName) return inSecondPerson(summary);
  return summary.parts.map((part) => (part.owner ? ownerName : part.text)).join('');
}

/** Brackets each owner word until the sentence around it agrees with "you". */
const mark = '\uE000';
const you = `${mark}you${mark}`;

const pluralVerbs: Record<string, string> = {
  was: 'were',
  is: 'are',
  has: 'have',
  does: 'do',
  "wasn't": "weren't",
  "isn't": "aren't",
  "hasn't": "haven't",
  "doesn't": "don't",
};

const singularVerb = new RegExp(`${you}(\\s+)((?:was|is|has|does)(?:n['’]t)?)(?![\\p{L}'’])`, 'gu');
const possessive = new RegExp(`${you}['’]s(?!\\p{L})`, 'gu');
const sentenceStart = new RegExp(`(^\\s*|[.!?]["')\\]]?\\s+)${mark}(\\p{L})`, 'gu');

function inSecondPerson({ parts }: OwnerSummary): string {
  return parts
    .map((part) =>
      part.owner ? mark + ownerWord(part.text) + mark : part.text.replaceAll(mark, ''),
    )
    .join('')
    .replace(
      singularVerb,
      (_, space: string, verb: string) => you + space + pluralVerbs[verb.replace('’', "'")],
    )
    .replace(possessive, `${mark}your${mark}`)
    .replace(sentenceStart, (_, before: string, letter: string) => before + letter.toUpperCase())
    .replaceAll(mark, '');
}

function ownerWord(text: string): string {
  const word = text.trim().toLowerCase();
  return ['your', 'yours', 'yourself'].includes(word) ? word : 'you';
}
