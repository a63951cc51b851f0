import metadata from 'libphonenumber-js/metadata.max.json';

/**
 * Most numbers of an address book are American, and all are read before the first screen. The
 * library compiles its patterns anew for each; here they are its own ones, compiled once.
 */

const separators = /[ ().-]/g;
const writtenPlainly = /^\+?[\d ().-]{10,24}$/;

let pattern: RegExp | undefined;

function usPattern(): RegExp {
  const { 2: anyNumber, 11: kinds } = metadata.countries.US!;
  // A kind without a pattern has the numbers of another one.
  const patterns = (kinds as string[][]).map(([kind]) => kind).filter(Boolean);
  return new RegExp(`^(?=(?:${String(anyNumber)})$)(?:${patterns.join('|')})$`);
}

/**
 * The E.164 form of a text that is beyond doubt a valid number of the United States. Nothing says
 * only that the library has to read it.
 */
export function plainUsNumber(text: string, region?: string): string | undefined {
  if (!writtenPlainly.test(text)) return undefined;
  const digits = text.replace(separators, '');
  const isInternational = digits.startsWith('+1');
  if (!isInternational && (region !== 'US' || digits.startsWith('+'))) return undefined;
  const national = digits.slice(isInternational ? 2 : digits.startsWith('1') ? 1 : 0);
  pattern ??= usPattern();
  return national.length === 10 && pattern.test(national) ? `+1${national}` : undefined;
}
