import { firstWord } from '../words/phrases';

/** The name of a call that the phone reports without a number. It is nobody's name. */
export const unknownCallerName = 'Unknown caller';

const NAMELESS = 'Caller';

/** What the other side is called in a few letters. */
export function speakerName(name: string): string {
  return /^[+\d\s().-]*$/.test(name) || name.trim() === unknownCallerName
    ? NAMELESS
    : firstWord(name);
}

export function speakerInSentence(name: string): string {
  const short = speakerName(name);
  return short === NAMELESS ? 'the caller' : short;
}
