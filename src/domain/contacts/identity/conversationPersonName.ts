import { numberText } from '../../base/numberText';

/** Stands for whoever withholds their number and has given no name. */
export const unknownCallerName = 'Unknown caller';

/** What carriers and the service write where a caller withholds the number. */
const withheld = new Set([
  '',
  'anonymous',
  'private',
  'restricted',
  'unavailable',
  'unknown',
  'withheld',
]);
/** What the service and the phone write where they know no name. */
const nameless = new Set(['caller', 'other person', unknownCallerName.toLowerCase()]);

export function isWithheldNumber(number: string): boolean {
  return withheld.has(number.trim().toLowerCase());
}

/** Whether a name is only a number, as calls bring it for callers without one. */
export function isNumberName(name: string): boolean {
  return /^[+\d(][\d\s().+-]*$/.test(numberText(name));
}

/** Whether a speaker's or a caller's label is nothing but their number, withheld or not. */
export function isBareNumber(label: string): boolean {
  return isWithheldNumber(label) || isNumberName(label);
}

/** The name that a call brings, if it names somebody. */
export function knownName(name = ''): string {
  const text = name.trim();
  return isBareNumber(text) || nameless.has(text.toLowerCase()) ? '' : text;
}

/** Who a number is: its contact, else a name that a call brought, else the number itself. */
export function conversationPersonName({
  contactName,
  callNames = [],
  number,
}: {
  contactName?: string;
  callNames?: readonly (string | undefined)[];
  number: string;
}): string {
  const contact = contactName?.trim();
  if (contact) return contact;
  for (const callName of callNames) {
    const name = knownName(callName);
    if (name) return name;
  }
  return isWithheldNumber(number) ? unknownCallerName : number;
}
