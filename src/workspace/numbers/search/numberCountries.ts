import { forwardingWay, ForwardingScope, vizezNumberCountry } from '@/domain';

/** `example` stands for any number of the country, where a rule judges by the country. */
export const availableNumberCountries = [
  { code: 'US', name: 'United States', prefix: '+1', example: '+12025550100' },
  { code: 'GB', name: 'United Kingdom', prefix: '+44', example: '+442079460100' },
  { code: 'DE', name: 'Germany', prefix: '+49', example: '+493023125000' },
] as const;

/** A country where a number can be had that a carrier forwards to. */
export const countryToForwardTo = (
  carrierId: string,
  scopes: readonly ForwardingScope[] = ForwardingScope.options,
) =>
  availableNumberCountries.find(({ example }) =>
    scopes.some((scope) => forwardingWay({ carrierId, destination: example, scope })),
  );

/** Where the owner most likely wants a number, or the empty text when none is offered there. */
export function preferredNumberCountry(accountNumber?: string, locale?: string): string {
  const home = (accountNumber && vizezNumberCountry(accountNumber)) || localeRegion(locale ?? '');
  return availableNumberCountries.find(({ code }) => code === home)?.code ?? '';
}

/** The phone's engine has no `Intl.Locale`. The region follows the language and its script, if any. */
function localeRegion(locale: string): string | undefined {
  return /^[a-z]{2,3}(?:-[a-z]{4})?-([a-z]{2})(?:-|$)/i.exec(locale)?.[1]?.toUpperCase();
}
