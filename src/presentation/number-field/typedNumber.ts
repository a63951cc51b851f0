import { formatVizezNumberAsTyped, numberCharacters } from '@/domain';
import { commonSuffix, countNumberCharacters, editBetween } from './textEdit';

export type NumberEdit = {
  previous: string;
  text: string;
  /** As the field reported it with the change. */
  caret?: number;
  /** What the app last asked the field to show, where the change may have been made on an older text. */
  meant?: string;
};

/** A number without formatting, and how many of its characters stand before the caret. */
type Typed = { digits: string; typed: number };

/**
 * Formats a field after each edit, with the caret after the digit it followed. Deleting a blank or
 * a bracket deletes the digit before it: the formatting would only bring it back.
 */
export function typedNumber(edit: NumberEdit, country?: string): { text: string; caret: number } {
  const meant = numberCharacters(edit.meant ?? edit.previous);
  const { digits, typed } =
    meant === numberCharacters(edit.previous) ? applied(edit) : replayed(edit, meant);
  const text = formatVizezNumberAsTyped(digits, country);
  const next = [...text.matchAll(/[0-9+]/g)][typed];
  return { text, caret: next?.index ?? text.length };
}

function applied({ previous, text, caret }: NumberEdit): Typed {
  const digits = numberCharacters(text);
  const { before, removed, inserted, after } = editBetween(previous, text);
  const ahead = countNumberCharacters(before);
  if (!inserted && removed.length === 1 && !numberCharacters(removed) && ahead > 0) {
    return spliced(digits, ahead - 1, 1, '');
  }
  const end = text.length - after.length;
  const earliest = text.length - commonSuffix(previous, text);
  const at = caret !== undefined && caret >= earliest && caret <= end ? caret : end;
  return { digits, typed: countNumberCharacters(text.slice(0, at)) };
}

/** Makes the same edit on the digits that the app meant. One at the end stays at the end. */
function replayed({ previous, text }: NumberEdit, meant: string): Typed {
  const edit = editBetween(previous, text);
  const removed = countNumberCharacters(edit.removed);
  const inserted = numberCharacters(edit.inserted);
  const position = numberCharacters(edit.after)
    ? countNumberCharacters(edit.before)
    : meant.length - removed;
  const onlyFormatting = edit.removed !== '' && removed === 0 && !inserted;
  return onlyFormatting && position > 0
    ? spliced(meant, position - 1, 1, '')
    : spliced(meant, position, removed, inserted);
}

function spliced(digits: string, position: number, count: number, inserted: string): Typed {
  const start = Math.max(position, 0);
  const head = digits.slice(0, start) + inserted;
  return { digits: head + digits.slice(start + count), typed: head.length };
}
