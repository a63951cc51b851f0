type Reader = (text: string) => string | undefined;

/** However a number is written, these last digits are the same. Only its start depends on the writer. */
const LENGTH = 6;

/** Most numbers of an address book are written with nothing else. */
export const plainNumber = /^[\d\s().+-]+$/;
const notDigits = /\D/g;
/**
 * Where that may fail: a short number can have a prefix's zero among its last digits, and one of
 * Norfolk Island (+672) may lack its first digit.
 */
const doubtful = /^\d{0,9}$|^0\d*0\d{4,5}$|672\d{5}$/;

/** The last digits of an E.164 number. */
export function endingOf(number: string): string {
  return number.slice(-LENGTH);
}

/**
 * The last digits of the E.164 number that a text is read as. Nearly always they show without the
 * reading, which takes the library long. A text that is no number may have an ending, too.
 */
export function endingOfText(text: string, read: Reader): string {
  const digits = plainNumber.test(text) ? text.replace(notDigits, '') : '';
  return endingOf(doubtful.test(digits) ? (read(text) ?? '') : digits);
}

/**
 * Makes a reader that knows only the numbers which several of these texts may name, and doesn't
 * read the others: in an address book hardly any meet.
 */
export function readerOfShared(texts: readonly string[], read: Reader): Reader {
  const first = new Map<string, string>();
  const meeting = new Set<string>();
  for (const text of texts) {
    const ending = endingOfText(text, read);
    const other = first.get(ending);
    if (other === undefined) first.set(ending, text);
    else if (ending) meeting.add(other).add(text);
  }
  return (text) => (meeting.has(text) ? read(text) : undefined);
}
