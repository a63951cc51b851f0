import { useState, type ComponentProps, type ReactNode, type Ref } from 'react';
import type { TextInput } from 'react-native';
import { DynamicTextInput, useTokens } from '@/ui';
import { MaterialFilledField, useFilledFieldMetrics } from './MaterialFilledField';

export type SignInTextFieldProps = Omit<ComponentProps<typeof TextInput>, 'style'> & {
  label: string;
  inputRef?: Ref<TextInput>;
  /** Stands at the field's end, in the place of the error icon. */
  trailing?: ReactNode;
  invalid?: boolean;
};

/** A labelled text field. Its placeholder shows once the label has made room for it. */
export function SignInTextField({
  label,
  inputRef,
  trailing,
  invalid = false,
  placeholder,
  onFocus,
  onBlur,
  ...input
}: SignInTextFieldProps) {
  const { colors, type } = useTokens();
  const { inputTop, inputBottom } = useFilledFieldMetrics();
  const [focused, setFocused] = useState(false);
  const paddingEnd = trailing ? 0 : invalid ? 48 : 16;
  return (
    <MaterialFilledField
      label={label}
      floated={focused || Boolean(input.value)}
      focused={focused}
      invalid={invalid}
      trailing={trailing}
    >
      <DynamicTextInput
        {...input}
        ref={inputRef}
        aria-label={label}
        placeholder={focused ? placeholder : undefined}
        placeholderTextColor={colors.labelTertiary}
        selectionColor={colors.tint}
        underlineColorAndroid="transparent"
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
        style={[
          type.bodyLarge,
          {
            flex: 1,
            minWidth: 0,
            color: colors.label,
            includeFontPadding: false,
            paddingTop: inputTop,
            paddingBottom: inputBottom,
            paddingStart: 16,
            paddingEnd,
          },
        ]}
      />
    </MaterialFilledField>
  );
}
