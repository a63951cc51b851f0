/**
 * Sorts an incoming text into stop, start or help: a provider type found in the map decides, else
 * the whole normalised text must equal a listed word.
 */
export type SmsKeyword = 'stop' | 'start' | 'help';

const stopWords = new Set([
  'STOP',
  'STOPALL',
  'STOP ALL',
  'UNSUBSCRIBE',
  'CANCEL',
  'END',
  'QUIT',
  'REVOKE',
  'OPTOUT',
]);
const helpWords = new Set(['HELP', 'INFO']);

const providerKeywords = new Map<string | undefined, SmsKeyword>([
  ['STOP', 'stop'],
  ['START', 'start'],
  ['HELP', 'help'],
  ['INFO', 'help'],
]);

/** The texting command in an incoming text. What the provider made of it comes first. */
export function smsKeyword(text: string, autoresponseType?: string): SmsKeyword | undefined {
  const provided = providerKeywords.get(autoresponseType?.trim().toUpperCase());
  if (provided) return provided;
  const words = text.trim().toUpperCase().replace(/\s+/g, ' ');
  if (stopWords.has(words)) return 'stop';
  // A bare START ends here as undefined; only the provider type can yield a start.
  return helpWords.has(words) ? 'help' : undefined;
}
