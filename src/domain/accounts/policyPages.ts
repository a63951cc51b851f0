import { webHost } from '../base/serviceHosts';

/** The public policy pages. */
export const vizezPolicyUrls = {
  terms: `https://${webHost}/terms`,
  privacy: `https://${webHost}/privacy`,
  sms: `https://${webHost}/sms`,
  support: `https://${webHost}/support`,
} as const;
