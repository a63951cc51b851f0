// No screen places the sign-in on one page: it is asked step by step.

import type { ComponentProps } from 'react';
import { View, type TextInput, type TextStyle } from 'react-native';
import { vizezAuthenticationContract } from '@/domain';
import { digitsOf } from '@/presentation';
import { DynamicTextInput, T, useTokens } from '@/ui';
import { numberHelp, numberPlaceholder } from '../steps/wording';

/**
 * Sets both the placeholder and the cut, so the field can't hold more than the flow accepts.
 */
const { otpLength } = vizezAuthenticationContract;

export type SignInFieldProps = {
  awaitsCode: boolean;
  busy: boolean;
  code: string;
  vizezNumber: string;
  /**
   * Gets the text after digitsOf, cut to otpLength characters, whereas onNumberChange gets its
   * text just as typed.
   */
  onCodeChange: (code: string) => void;
  onNumberChange: (text: string) => void;
  /**
   * Called on submitting from the keyboard; a full code does not send itself.
   */
  onVerify: () => void;
  onSend: () => void;
};

/** The one field of the page: for the number first, then for the code. */
export function SignInField({ awaitsCode, busy, ...entry }: SignInFieldProps) {
  // Both branches render the same component in the same place. The differing keys make React mount
  // a new input, so autoFocus works again for the code and nothing of the number's input carries
  // over.
  return awaitsCode ? (
    <BoxedField
      key="code"
      label="Verification code"
      aria-label="One-time code"
      placeholder={`${otpLength}-digit code`}
      fontSize={22}
      letterSpacing={3}
      autoComplete="one-time-code"
      inputMode="numeric"
      editable={!busy}
      value={entry.code}
      onChangeText={(text) => entry.onCodeChange(digitsOf(text).slice(0, otpLength))}
      onSubmitEditing={entry.onVerify}
    />
  ) : (
    <BoxedField
      key="number"
      label="Mobile number"
      aria-label="Vuvov number"
      placeholder={numberPlaceholder}
      help={numberHelp}
      autoComplete="tel"
      inputMode="tel"
      editable={!busy}
      value={entry.vizezNumber}
      onChangeText={entry.onNumberChange}
      onSubmitEditing={entry.onSend}
    />
  );
}

type BoxedFieldProps = ComponentProps<typeof TextInput> & {
  label: string;
  help?: string;
  fontSize?: number;
  letterSpacing?: number;
};

/**
 * The remaining props are spread first, so the focus, colours and style set here win over the
 * caller's. The visible label is hidden from screen readers because both fields name their input
 * with an aria-label.
 */
function BoxedField({ label, help, fontSize, letterSpacing, ...input }: BoxedFieldProps) {
  const { colors, space } = useTokens();
  const style = useSignInFieldStyle(fontSize);
  return (
    <View style={{ gap: space.sm }}>
      <T variant="subheadline" aria-hidden importantForAccessibility="no">
        {label}
      </T>
      <DynamicTextInput
        {...input}
        autoFocus
        placeholderTextColor={colors.labelTertiary}
        selectionColor={colors.tint}
        style={[style, letterSpacing != null && { letterSpacing }]}
      />
      {help && (
        <T variant="footnote" color="labelSecondary">
          {help}
        </T>
      )}
    </View>
  );
}

/** The look of a plain field in a box. */
export function useSignInFieldStyle(fontSize?: number): TextStyle {
  // A given size replaces the body text's size and line height together: 22 gives a line of 30.
  // Without one, the spread adds nothing and the body values stay.
  const { colors, type } = useTokens();
  return {
    ...type.body,
    ...(fontSize && { fontSize, lineHeight: fontSize + 8 }),
    minHeight: 56,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: colors.separator,
    backgroundColor: colors.cell,
    color: colors.label,
  };
}
