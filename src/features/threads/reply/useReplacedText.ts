import { useInsertionEffect, useLayoutEffect, useRef, useState, type RefObject } from 'react';
import type { TextInput } from 'react-native';
import { reportsLate } from '@/platform/textInput';
import { beforeTyped } from '@/workspace';

const LATE_MS = 1000;

type Replacement = { from: string; to: string };

/** A change that was typed into the text before, made to the text that has taken its place. */
export function typedLate({ from, to }: Replacement, typed: string): string {
  if (typed === from) return typed;
  if (from.endsWith(to)) {
    const taken = from.slice(0, from.length - to.length);
    return typed.startsWith(taken) ? typed.slice(taken.length) : typed;
  }
  const head = to.endsWith(from) ? to.slice(0, to.length - from.length) : '';
  return typed.startsWith(head) ? typed : beforeTyped(head.trimEnd(), typed);
}

/**
 * For a field that the app writes into while its owner may be typing. It is emptied first: only so
 * does an Android keyboard let go of the word it is composing, which it would else write again.
 * `read` gives the text as it is by now: a busy phone reports several keys before it draws again.
 */
export function useReplacedText(
  field: RefObject<TextInput | null>,
  text: string,
  read: () => string,
  onChange: (text: string) => void,
) {
  const held = useRef(text);
  const replaced = useRef<Replacement & { at: number }>(undefined);
  const [emptied, setEmptied] = useState(false);
  const replace = (to: string) => {
    if (held.current === to) return;
    replaced.current = { from: held.current, to, at: Date.now() };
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
    const last = replaced.current;
    const late = reportsLate && last && Date.now() - last.at < LATE_MS;
    const meant = late ? typedLate(last, typed) : typed;
    replaced.current = undefined;
    held.current = typed;
    // With a change of its own on the way, the field can't be emptied but by a drawing.
    if (meant !== typed) setEmptied(true);
    onChange(meant);
  }
  return { value: emptied ? '' : text, onChangeText };
}
