/*
 * A labelled text input that holds no text itself: the value comes in and each edit goes out
 * through onChange. The visible label is hidden from screen readers because the input carries the
 * same words as its own label.
 */
import { View, type KeyboardTypeOptions, type TextInputProps } from 'react-native';
import { DynamicText, DynamicTextInput, useTheme, useTokens } from '@/ui';

export type PortFieldLook = {
  label: string;
  keyboardType?: KeyboardTypeOptions;
  autoCapitalize?: TextInputProps['autoCapitalize'];
  /** What is typed isn't shown. */
  secure?: boolean;
  maxLength?: number;
};

type PortFieldProps = PortFieldLook & {
  value: string;
  onChange: (value: string) => void;
  disabled: boolean;
};

/**
 * The autoCapitalize default reads secure, so secure must be destructured before it. A secure
 * field gets 'none', a plain one 'words', and a caller's own value beats both.
 */
export function PortField({
  label,
  onChange,
  secure = false,
  autoCapitalize = secure ? 'none' : 'words',
  maxLength = 200,
  disabled,
  ...input
}: PortFieldProps) {
  const { s } = useTheme();
  const { colors } = useTokens();
  return (
    <View>
      <DynamicText aria-hidden style={s.inputLabel}>
        {label}
      </DynamicText>
      <DynamicTextInput
        {...input}
        aria-label={label}
        onChangeText={onChange}
        secureTextEntry={secure}
        autoCorrect={false}
        autoCapitalize={autoCapitalize}
        maxLength={maxLength}
        editable={!disabled}
        selectionColor={colors.tint}
        style={s.input}
      />
    </View>
  );
}
