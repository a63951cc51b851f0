type Reader = (text: string) => string | undefined;

/** However a number is written, these last digits are the same. Only its start depends on the writer. */
const LENGTH = 6;

const plain = /^[\d\s().+-]+$/;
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
  const digits = plain.test(text) ? text.replace(notDigits, '') : '';
  return endingOf(doubtful.test(digits) ? (read(text) ?? '') : digits);
}

/**
 * Makes a reader that knows only the numbers which several of these lists may hold, and doesn't
 * read the others: in an address book hardly any meet.
 */
export function readerOfShared(lists: readonly (readonly string[])[], read: Reader): Reader {
  const holders = new Map<string, number>();
  const shared = new Set<string>();
  lists.forEach((texts, place) => {
    for (const text of texts) {
      const ending = endingOfText(text, read);
      if (ending === '') continue;
      const holder = holders.get(ending);
      if (holder === undefined) holders.set(ending, place);
      else if (holder !== place) shared.add(ending);
    }
  });
  return (text) => (shared.has(endingOfText(text, read)) ? read(text) : undefined);
}
