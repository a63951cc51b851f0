import { carrierForwarding, vizezNumberCountry } from '@/domain';
import { digitsOf } from '@/presentation';

/** The catalog's entry for every carrier that it doesn't name. */
export const otherCarrier = 'standard-gsm';
export const googleFi = 'us-google-fi';

export const sameNumber = (one: string, other: string) => digitsOf(one) === digitsOf(other);

/** A route may carry a number in any form, and an address loses its plus sign easily. */
export function routeNumber(parameter: string | undefined): string | undefined {
  return parameter?.trim() ? `+${digitsOf(parameter)}` : undefined;
}

export function usAreaCode(number: string): string | undefined {
  return vizezNumberCountry(number) === 'US' ? /^\+1(\d{3})\d{7}$/.exec(number)?.[1] : undefined;
}

export function carrierName(carrier: string | undefined): string | undefined {
  if (carrier === otherCarrier) return undefined;
  return carrierForwarding.find(({ id }) => id === carrier)?.name;
}
