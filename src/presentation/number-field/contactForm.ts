import { formatVizezNumber } from '@/domain';

/** The country in which a new contact's number is read. */
export function contactFormCountry(vizez: {
  selectedLineId?: string;
  lines: readonly { id: string; country?: string }[];
}): string | undefined {
  const lines = vizez.lines.filter(({ country }) => country);
  return (lines.find(({ id }) => id === vizez.selectedLineId) ?? lines[0])?.country;
}

export function prefilledNumber(number: string, country?: string): string {
  return formatVizezNumber(number, country ?? '');
}
