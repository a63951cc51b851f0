/*
 * Defines the stored state of a number search and the rules for changing it. A draft from outside
 * is decoded against the schema, then loses the numbers the account already owns, and what remains
 * must have been offered. An offer is either a current quote or a place in the previously stored
 * shortlist. The label belongs to the selected number and is cleared along with it.
 */
import { z } from 'zod';
import { textLimit } from '../../base/textLimit';
import { CountryCode } from '../../base/countryCode';
import { E164Number } from '../../base/e164';
import { decode } from '../../base/record';
import { refused } from '../../calls/liveError';
import { NumberSearchRequest } from './numberSearch';

export const NumberShortlistEntry = z.object({
  number: E164Number,
  country: CountryCode,
  locality: z.string().check(textLimit(100)),
  state: z.string().check(textLimit(100)).optional(),
});
export type NumberShortlistEntry = z.infer<typeof NumberShortlistEntry>;

/**
 * The schema enforces this limit, and the message below spells the number out in words, so the two
 * must change together.
 */
export const shortlistLimit = 5;
export const shortlistFull = 'You can compare up to five numbers. Remove one to add another.';

/** An account's search for a new number: what was searched last, what was liked, what is to be bought. */
export const NumberDiscoveryDraft = NumberSearchRequest.extend({
  country: z.union([z.literal(''), CountryCode]),
  shortlist: z
    .array(NumberShortlistEntry)
    .max(shortlistLimit)
    .refine((entries) => new Set(entries.map(({ number }) => number)).size === entries.length, {
      error: 'unique shortlisted numbers',
    }),
  selectedNumber: E164Number.nullable(),
  /** The name that the line of the selected number is to get. */
  label: z.string().check(textLimit(40)),
});
export type NumberDiscoveryDraft = z.infer<typeof NumberDiscoveryDraft>;

export function emptyNumberDiscoveryDraft(): NumberDiscoveryDraft {
  // The empty country is valid only because the draft schema adds it to the country codes of a
  // search request.
  return {
    country: '',
    mode: 'browse',
    query: '',
    shortlist: [],
    selectedNumber: null,
    label: '',
  };
}

export function validNumberDiscoveryDraft(value: unknown): value is NumberDiscoveryDraft {
  return decode(NumberDiscoveryDraft, value) !== undefined;
}

/** The draft without the numbers that the account has got by now. */
export function clearAcquiredNumberChoices(
  draft: NumberDiscoveryDraft,
  isOwned: (number: string) => boolean,
): NumberDiscoveryDraft {
  const shortlist = draft.shortlist.filter(({ number }) => !isOwned(number));
  // The selected number is checked on its own, since the schema doesn't require it to be in the
  // shortlist.
  const bought = draft.selectedNumber !== null && isOwned(draft.selectedNumber);
  // Returning the same object lets a caller see by identity that nothing changed.
  if (!bought && shortlist.length === draft.shortlist.length) return draft;
  // When nothing selected was bought, the spread of false adds no fields, so selection and label
  // stay.
  return { ...draft, shortlist, ...(bought && { selectedNumber: null, label: '' }) };
}

/** The draft to store; throws `LiveError` for one that holds numbers nobody offered. */
export function acceptNumberDiscoveryDraft(
  value: unknown,
  context: {
    readonly isOwned: (number: string) => boolean;
    readonly previous: NumberDiscoveryDraft;
    readonly isQuoted: (number: string) => boolean;
  },
): NumberDiscoveryDraft {
  const given = decode(NumberDiscoveryDraft, value);
  if (!given) throw refused(400, 'Check your number search and shortlist.');
  // This has to come before the offer check, or a number bought in the meantime, which may have no
  // quote left, would get the whole draft refused.
  const draft = clearAcquiredNumberChoices(given, context.isOwned);
  // Numbers stored earlier stay acceptable after their quotes are gone. Only the previous
  // shortlist counts, not the previous selected number.
  const known = new Set(context.previous.shortlist.map(({ number }) => number));
  const offered = (number: string) => known.has(number) || context.isQuoted(number);
  if (!draft.shortlist.every(({ number }) => offered(number))) {
    throw refused(409, 'Search again before saving this number.');
  }
  if (draft.selectedNumber !== null && !offered(draft.selectedNumber)) {
    throw refused(409, 'Search again before naming this number.');
  }
  return draft;
}

export function numberDiscoveryLabel(draft: NumberDiscoveryDraft, number: string): string {
  // Any number but the selected one gets an empty label, so a name can't end up on the wrong line.
  return draft.selectedNumber === number ? draft.label : '';
}
