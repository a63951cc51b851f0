import { digitsOf } from '@/presentation';

export type CodeEntry = { code: string; complete: boolean };

/**
 * What a change of the input's text means for a code of `length` digits, measured against the code
 * before it. A whole code that was pasted or filled in takes the place of whatever was there.
 */
export function enteredCode(text: string, previous: string, length: number): CodeEntry {
  const digits = digitsOf(text);
  const code = digits.slice(0, length);
  if (digits.length - previous.length < 2) {
    return { code, complete: code.length === length && previous.length < length };
  }
  const inserted = insertedPart(digits, previous);
  return inserted.length === length
    ? { code: inserted, complete: true }
    : { code, complete: false };
}

function insertedPart(text: string, previous: string): string {
  let start = 0;
  while (start < previous.length && text[start] === previous[start]) start += 1;
  let kept = 0;
  while (kept < previous.length - start && text.at(-1 - kept) === previous.at(-1 - kept)) kept += 1;
  return text.slice(start, text.length - kept);
}

/**
 * The last code that the field reported. The owner's value may lag behind it while somebody types
 * fast, so the next change is measured against this, not against the value.
 */
export class ReportedCode {
  #undrawn = new Set<string>();

  constructor(private code: string) {}

  enter(text: string, length: number): CodeEntry {
    const entry = enteredCode(text, this.code, length);
    this.code = entry.code;
    this.#undrawn.add(entry.code);
    return entry;
  }

  /** The owner drew this value: one of the reports, or a code of its own. */
  drawn(value: string): void {
    if (value !== this.code && this.#undrawn.has(value)) return;
    this.code = value;
    this.#undrawn.clear();
  }
}
