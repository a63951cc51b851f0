import { vizezNumberCountry } from '@/domain';

export const availableNumberCountries = [
  { code: 'US', name: 'United States', prefix: '+1' },
  { code: 'GB', name: 'United Kingdom', prefix: '+44' },
  { code: 'DE', name: 'Germany', prefix: '+49' },
] as const;

/** Where the owner most likely wants a number, or the empty text when none is offered there. */
export function preferredNumberCountry(accountNumber?: string, locale?: string): string {
  const home = (accountNumber && vizezNumberCountry(accountNumber)) || localeRegion(locale ?? '');
  return availableNumberCountries.find(({ code }) => code === home)?.code ?? '';
}

/** The phone's engine has no `Intl.Locale`. The region follows the language and its script, if any. */
function localeRegion(locale: string): string | undefined {
  return /^[a-z]{2,3}(?:-[a-z]{4})?-([a-z]{2})(?:-|$)/i.exec(locale)?.[1]?.toUpperCase();
}
