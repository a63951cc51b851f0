import { useInsertionEffect, useLayoutEffect, useRef, useState, type RefObject } from 'react';
import type { TextInput } from 'react-native';
import { reportsLate } from '@/platform/textInput';
import { beforeTyped } from '@/workspace';

const LATE_MS = 1000;

type Replacement = {
  from: string;
  to: string;
  /** It came by itself into a field that had the keyboard. */
  unasked?: boolean;
};

/**
 * A change that was typed into an earlier text of the field, made to the one that has taken its place
 * since. The field of a busy phone may be several texts behind.
 */
export function typedLate(replacements: readonly Replacement[], typed: string): string {
  if (replacements.some(({ from }) => typed === from)) return typed;
  const texts = [...replacements.map(({ from }) => from), replacements.at(-1)?.to ?? ''];
  const sizes = texts.map((text) => sizeOf(changeOf(text, typed)));
  const behind = sizes.lastIndexOf(Math.min(...sizes));
  return replacements.slice(behind).reduce(changedLikewise, typed);
}

type Change = { at: number; removed: number; added: string };

/** As one stretch that was replaced. */
function changeOf(before: string, after: string): Change {
  const shorter = Math.min(before.length, after.length);
  let at = 0;
  while (at < shorter && before[at] === after[at]) at += 1;
  let end = 0;
  while (end < shorter - at && before.at(-1 - end) === after.at(-1 - end)) end += 1;
  return { at, removed: before.length - end - at, added: after.slice(at, after.length - end) };
}

const sizeOf = ({ removed, added }: Change) => removed + added.length;

/** Gives `to` the change that has made `typed` of `from`. */
function changedLikewise(typed: string, { from, to }: Replacement): string {
  const { at, removed, added } = changeOf(from, typed);
  if (!from) return to ? beforeTyped(to, added) : added;
  const keepsStart = to.startsWith(from) && !to.endsWith(from);
  const start = keepsStart ? at : at + to.length - from.length;
  return to.slice(0, Math.max(start, 0)) + added + to.slice(Math.max(start + removed, 0));
}

/**
 * Whoever types just as words come back to an empty field hasn't seen them: a new word behind them
 * begins a line of its own.
 */
function apart(replacement: Replacement | undefined, typed: string): string {
  if (!replacement?.unasked || replacement.from || !typed.startsWith(replacement.to)) return typed;
  const { to } = replacement;
  const added = typed.slice(to.length);
  return /^[\p{L}\p{N}]/u.test(added) ? beforeTyped(to, added) : typed;
}

/**
 * For a field that the app writes into while its owner may be typing. It is emptied first: only so
 * does an Android keyboard let go of the word it is composing, which it would else write again.
 * `read` gives the text as it is by now: a busy phone reports several keys before it draws again.
 * `isByOwner` tells whether its owner has put it there, and so has seen it.
 */
export function useReplacedText(
  field: RefObject<TextInput | null>,
  text: string,
  read: () => string,
  onChange: (text: string) => void,
  isByOwner = () => false,
) {
  const held = useRef(text);
  const replaced = useRef<readonly (Replacement & { at: number })[]>([]);
  const [emptied, setEmptied] = useState(false);
  const replace = (to: string) => {
    if (held.current === to) return;
    const unasked = field.current?.isFocused() && !isByOwner();
    replaced.current = [...replaced.current, { from: held.current, to, unasked, at: Date.now() }];
    held.current = to;
  };
  // The phone's field takes on its text right after this. A browser's has it by now, and keeps it.
  useInsertionEffect(() => {
    if (reportsLate && held.current && text && held.current !== text) field.current?.clear();
    replace(text);
  }, [field, text]);
  useLayoutEffect(() => {
    if (emptied) queueMicrotask(() => setEmptied(false));
  }, [emptied]);

  function onChangeText(typed: string) {
    replace(read());
    const recent = replaced.current.filter(({ at }) => Date.now() - at < LATE_MS);
    const meant = apart(
      recent.at(-1),
      reportsLate && recent.length > 0 ? typedLate(recent, typed) : typed,
    );
    replaced.current = [];
    held.current = typed;
    // With a change of its own on the way, the field can't be emptied but by a drawing.
    if (meant !== typed) setEmptied(true);
    onChange(meant);
  }
  return { value: emptied ? '' : text, onChangeText };
}
