// Named once: the phone's engine builds a pattern anew each time it meets one inside a function.
const unusual = /[^ -~]/;
const unseen = /\p{Cf}/gu;
const whiteSpace = /\s/g;
const dashes = /[\p{Pd}\u2212]/gu;

/**
 * A number as it is read, however it was typed, pasted or saved. Contacts apps and web pages put
 * unseen marks around a number, and blanks and dashes of their own between its digits.
 */
export function numberText(text: string): string {
  // Nearly every number is plain, and whole address books are read.
  if (!unusual.test(text)) return text.trim();
  return text.replace(unseen, '').replace(whiteSpace, ' ').replace(dashes, '-').trim();
}
