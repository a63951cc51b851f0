import { z } from 'zod';
import { CountryCode } from '../../base/countryCode';
import { E164Number } from '../../base/e164';
import { NumberSearchMode } from './numberSearch';

/** One number on offer, with the quote at which it can be bought. */
export const NumberDiscoveryResult = z.object({
  number: E164Number,
  country: CountryCode,
  name: z.string(),
  /** May be empty. */
  locality: z.string(),
  state: z.string().optional(),
  numberType: z.string(),
  capabilities: z.object({ voice: z.boolean(), sms: z.boolean() }),
  match: z.object({
    kind: NumberSearchMode,
    /** What of the search the number matches. */
    token: z.string(),
    /** A place that is only nearby. */
    approximate: z.boolean(),
  }),
  amount: z.string(),
  /** Paid once, beside the amount. */
  upfrontAmount: z.string().optional(),
  currency: z.string(),
  /** "none", or the number needs local address documents. */
  addressRequirements: z.string(),
  expiresAt: z.number(),
});
export type NumberDiscoveryResult = z.infer<typeof NumberDiscoveryResult>;

export const NumberDiscoverySearchResponse = z.object({ numbers: z.array(NumberDiscoveryResult) });
export type NumberDiscoverySearchResponse = z.infer<typeof NumberDiscoverySearchResponse>;
