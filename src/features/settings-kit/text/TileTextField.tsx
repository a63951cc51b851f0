/*
 * Wraps the filled text field with the defaults of a settings tile. The text shown is `value` when
 * the caller gives one, and the field's own state otherwise. Typing updates that state and then
 * calls `onChange`; leaving the field calls `onCommit`.
 */
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { FilledTextField, useTokens } from '@/ui';

export type TileFieldHandle = {
  setText(text: string): void;
  clear(): void;
  focus(): void;
  blur(): void;
  setSelection(start: number, end: number): void;
};

export type TileTextFieldProps = {
  fieldRef?: Ref<TileFieldHandle>;
  /** Without it the field holds its own text. */
  value?: string;
  /**
   * Read at the first render only; a later change has no effect.
   */
  openingText?: string;
  label?: string;
  accessibilityLabel?: string;
  placeholder?: string;
  supportingText?: string;
  enabled?: boolean;
  multiline?: boolean;
  maxLength?: number;
  capitalization?: 'sentences' | 'words' | 'none';
  imeAction?: 'done' | 'search' | 'next';
  onChange?: (text: string) => void;
  /** The field was left. */
  onCommit?: () => void;
  /**
   * Falls back to `onCommit`. With "done" or "search" the field also blurs on submit, so the
   * commit handler must bear being called twice for one key press.
   */
  onImeAction?: () => void;
};

/** The text field of a settings tile. */
export function TileTextField({
  fieldRef,
  value,
  openingText = '',
  label,
  accessibilityLabel,
  placeholder,
  supportingText,
  enabled = true,
  multiline = false,
  maxLength = 500,
  capitalization = 'sentences',
  imeAction = 'done',
  onChange,
  onCommit,
  onImeAction = onCommit,
}: TileTextFieldProps) {
  const { colors, space } = useTokens();
  const input = useRef<TextInput>(null);
  const [ownText, setText] = useState(openingText);
  // The empty list holds because the state setter and the ref stay the same for the life of the
  // field. `setText` and `clear` change only the field's own text: they don't call `onChange`, and
  // a given `value` still wins over them.
  useImperativeHandle(
    fieldRef,
    () => ({
      setText,
      clear: () => setText(''),
      focus: () => input.current?.focus(),
      blur: () => input.current?.blur(),
      setSelection: (start, end) => input.current?.setSelection(start, end),
    }),
    [],
  );
  return (
    <FilledTextField
      inputRef={input}
      containerColor={colors.cell}
      style={{ marginVertical: space.xs }}
      label={label}
      aria-label={accessibilityLabel ?? label}
      placeholder={placeholder}
      supportingText={supportingText}
      value={value ?? ownText}
      editable={enabled}
      aria-disabled={!enabled}
      multiline={multiline}
      numberOfLines={multiline ? 4 : 1}
      maxLength={maxLength}
      autoCapitalize={capitalization}
      returnKeyType={imeAction}
      submitBehavior={imeAction === 'next' ? 'submit' : 'blurAndSubmit'}
      onChangeText={(text) => {
        setText(text);
        onChange?.(text);
      }}
      onBlur={() => onCommit?.()}
      onSubmitEditing={() => onImeAction?.()}
    />
  );
}
