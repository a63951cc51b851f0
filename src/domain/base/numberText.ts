// Named once: the phone's engine builds a pattern anew each time it meets one inside a function.
const unusual = /[^ -~]/;
const unseen = /\p{Cf}/gu;
const whiteSpace = /\s/g;
const dashes = /[\p{Pd}\u2212]/gu;
/** The double-width forms in which Chinese and Japanese keyboards write the plain characters. */
const wide = /[\uff01-\uff5e]/g;
const WIDTH = 0xfee0;
const arabicDigits = /[\u0660-\u0669\u06f0-\u06f9]/g;

/**
 * A number as it is read, however it was typed, pasted or saved. Contacts apps and web pages put
 * unseen marks around a number, and blanks and dashes of their own between its digits. The digits
 * may be those of the writer's own script.
 */
export function numberText(text: string): string {
  // Nearly every number is plain, and whole address books are read.
  if (!unusual.test(text)) return text.trim();
  return text
    .replace(unseen, '')
    .replace(whiteSpace, ' ')
    .replace(dashes, '-')
    .replace(wide, (character) => String.fromCharCode(character.charCodeAt(0) - WIDTH))
    .replace(arabicDigits, (digit) => String(digit.charCodeAt(0) % 16))
    .trim();
}
