import { useEffect, useMemo, useRef, useState } from 'react';
import type { TextInputChangeEvent, TextInputSelectionChangeEvent } from 'react-native';
import { caretAfterChange } from '@/platform/textInput';
import type { NumberEdit } from '@/presentation';
import { useLatestHandler } from '@/state';
import { createNumberFieldSync, type FieldText } from './numberFieldSync';

const QUIET_MS = 400;

type Selection = { start: number; end: number };

export type FieldHandle = {
  setText(text: string): void;
  setSelection(start: number, end: number): void;
};

/** A text field that holds what is typed in it, and that the app writes to through a handle. */
export function useFieldHandle() {
  const [shown, show] = useState<{ value: string; selection?: Selection }>({ value: '' });
  const handle = useMemo<FieldHandle>(
    () => ({
      setText: (value) => show({ value }),
      setSelection: (start, end) => show(({ value }) => ({ value, selection: { start, end } })),
    }),
    [],
  );
  /** A selection that stayed set would pull the caret back from wherever the owner puts it. */
  const releaseSelection = () => show((now) => (now.selection ? { value: now.value } : now));
  return { ...shown, handle, releaseSelection };
}

/** Writes the text that it is first given into the field, once. */
export function useOpeningText(field: FieldHandle, text: string): void {
  const [opening] = useState(text);
  useEffect(() => {
    if (opening) field.setText(opening);
  }, [field, opening]);
}

/** The handlers of a field whose number is formatted by `onChange` whenever typing pauses. */
function useTypedNumberField(
  field: FieldHandle,
  number: string,
  onChange: (change: NumberEdit) => FieldText,
) {
  const [opening] = useState(number);
  const edit = useLatestHandler(onChange);
  const lastCaret = useRef<number>(undefined);
  const sync = useMemo(
    () =>
      createNumberFieldSync({
        opening,
        edit,
        quietMs: QUIET_MS,
        async write({ text, caret }) {
          field.setText(text);
          if (caret < text.length) field.setSelection(caret, caret);
          return true;
        },
      }),
    [edit, field, opening],
  );
  useEffect(() => {
    sync.start();
    return sync.stop;
  }, [sync]);

  return {
    onSelectionChange({ end }: Selection): void {
      lastCaret.current = end;
    },
    onTextChange(text: string, caret = lastCaret.current): void {
      lastCaret.current = undefined;
      sync.change(text, caret);
    },
    onBlur: sync.settle,
  };
}

/** What a text field needs to hold a number. It reads `number` once: another one needs another `key`. */
export function useNumberInput(number: string, onChange: (change: NumberEdit) => FieldText) {
  const { value, selection, handle, releaseSelection } = useFieldHandle();
  const typed = useTypedNumberField(handle, number, onChange);
  return {
    value,
    selection,
    onChange(event: TextInputChangeEvent) {
      handle.setText(event.nativeEvent.text);
      typed.onTextChange(event.nativeEvent.text, caretAfterChange(event));
    },
    onSelectionChange({ nativeEvent }: TextInputSelectionChangeEvent) {
      releaseSelection();
      typed.onSelectionChange(nativeEvent.selection);
    },
    onBlur: typed.onBlur,
  };
}
