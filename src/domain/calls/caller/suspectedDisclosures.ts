// Only a service runs this, never the app.

import { wordsOf } from '../../base/words';
import type { OwnerAvailability } from '../ownerAvailability';
import type { DisclosureEnvelope } from './disclosureEnvelope';

const spokenDigits = new Map([
  ['zero', '0'],
  ['oh', '0'],
  ['o', '0'],
  ['one', '1'],
  ['two', '2'],
  ['three', '3'],
  ['four', '4'],
  ['five', '5'],
  ['six', '6'],
  ['seven', '7'],
  ['eight', '8'],
  ['nine', '9'],
  // Marks that the digit after them turns into two or three of itself.
  ['double', 'd'],
  ['triple', 't'],
]);

/**
 * Keys of the brief items that the assistant seems to have told a caller who was not to hear them.
 * What the caller said first is no disclosure.
 */
export function suspectedDisclosures(
  envelope: Pick<DisclosureEnvelope, 'allowedItems'>,
  availability: Pick<OwnerAvailability, 'briefItems'>,
  assistantWords: string,
  callerWords = '',
): string[] {
  const allowed = new Set(envelope.allowedItems.map(({ key }) => key));
  const saidByAssistant = listen(assistantWords);
  const saidByCaller = listen(callerWords);
  return availability.briefItems
    .filter(({ key }) => !allowed.has(key))
    .filter(({ text }) => {
      const words = [...new Set(significantWords(tokens(text)))];
      const heard = words.filter(saidByAssistant);
      return givesItemAway(words, heard) && !heard.every(saidByCaller);
    })
    .map(({ key }) => key);
}

/** Whether the heard words are enough of an item's words to have told it. */
function givesItemAway(words: readonly string[], heard: readonly string[]): boolean {
  if (words.length === 0) return false;
  const numbers = words.filter(isLongNumber);
  if (numbers.join('').length >= 6 && numbers.every((number) => heard.includes(number))) {
    return true;
  }
  if (words.length <= 2) return heard.length === words.length;
  return heard.length >= 2 && heard.length * 5 >= words.length * 3;
}

/** Tells of a word whether it was said in a text, numbers also digit by digit. */
function listen(text: string): (word: string) => boolean {
  const spoken = tokens(text);
  const words = new Set(significantWords(spoken));
  const runs = digitRuns(spoken);
  return (word) =>
    words.has(word) || (isLongNumber(word) && runs.some((digits) => digits.includes(word)));
}

function tokens(text: string): string[] {
  return wordsOf(text.toLowerCase().normalize('NFKD'));
}

function significantWords(spoken: readonly string[]): string[] {
  return spoken.filter((token) => token.length >= 4 || /[0-9]/.test(token));
}

function isLongNumber(word: string): boolean {
  return /^[0-9]{3,}$/.test(word);
}

function digitRuns(spoken: readonly string[]): string[] {
  return spoken
    .map((token) => (/^[0-9]+$/.test(token) ? token : (spokenDigits.get(token) ?? ' ')))
    .join('')
    .replace(/d([0-9])/g, '$1$1')
    .replace(/t([0-9])/g, '$1$1$1')
    .split(' ');
}
