/** Cuts a text to at most `length` UTF-16 units, never through the middle of an emoji. */
export function cutText(text: string, length: number): string {
  if (text.length <= length) return text;
  const end = isHighSurrogate(text.charCodeAt(length - 1)) ? length - 1 : length;
  return text.slice(0, end);
}

/** The last `length` UTF-16 units of a text, without an emoji that the cut would halve. */
export function textTail(text: string, length: number): string {
  const start = Math.max(text.length - length, 0);
  return text.slice(isHighSurrogate(text.charCodeAt(start - 1)) ? start + 1 : start);
}

function isHighSurrogate(unit: number): boolean {
  return unit >= 0xd800 && unit <= 0xdbff;
}

/** A name as it is compared: without regard to case, spacing or the form of its letters. */
export function foldedName(name: string): string {
  return name.normalize('NFKC').trim().replace(/\s+/g, ' ').toLowerCase();
}

/** Whether a person would see anything: a letter, number, punctuation mark or symbol. */
export function hasVisibleCharacter(text: string): boolean {
  return /[\p{L}\p{N}\p{P}\p{S}]/u.test(text);
}

/** Controls, and the marks that turn the reading direction and so can make a name read as another. */
export function hasControlCharacter(text: string): boolean {
  return /[\p{Cc}\p{Bidi_Control}]/u.test(text);
}
