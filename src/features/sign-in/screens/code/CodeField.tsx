import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, View, type TextInput } from 'react-native';
import Animated from 'react-native-reanimated';
import { DynamicTextInput, useTokens, withAlpha } from '@/ui';
import { focusNextFrame } from '../steps/focusNextFrame';
import { CodeBox } from './CodeBox';
import { ReportedCode } from './codeEntry';
import { useShake } from './useShake';

export type CodeFieldProps = {
  /** Tells one sent code from the next. For each, and for each try, the field takes the keyboard. */
  sent: string | number;
  value: string;
  length: number;
  editable: boolean;
  /** The last code was refused; the boxes show it until a digit is typed. */
  invalid: boolean;
  /** How many codes were refused; the field shakes each time it rises. */
  shake: number;
  onChange: (code: string) => void;
  /** The code has just become complete, by typing, pasting or autofill. */
  onComplete: (code: string) => void;
  onSubmit: () => void;
};

/** A texted code as a row of boxes, with one invisible input over them that takes the digits. */
export function CodeField({
  sent,
  value,
  length,
  editable,
  invalid,
  shake,
  onChange,
  onComplete,
  onSubmit,
}: CodeFieldProps) {
  const { colors, space } = useTokens();
  const [focused, setFocused] = useState(false);
  const [reported] = useState(() => new ReportedCode(value));
  useLayoutEffect(() => reported.drawn(value), [reported, value]);
  const shaking = useShake(shake);

  const input = useRef<TextInput>(null);
  const occasion = `${sent} ${shake}`;
  const focusedFor = useRef('');
  const typeOn = useEffectEvent(() => {
    const isNew = focusedFor.current !== occasion;
    focusedFor.current = occasion;
    const isUnfinished = input.current?.isFocused() && value.length < length;
    return isNew || isUnfinished ? focusNextFrame(input) : undefined;
  });
  // Locked fields have no keyboard, and one that is drawn locked doesn't get it by `autoFocus`.
  useEffect(() => (editable ? typeOn() : undefined), [editable]);

  const refused = invalid && value === '';
  const activeBox = focused && editable ? Math.min(value.length, length - 1) : undefined;
  const takeText = (text: string) => {
    const { code, complete } = reported.enter(text, length);
    onChange(code);
    if (complete) onComplete(code);
  };
  return (
    <Animated.View style={shaking}>
      <View
        aria-hidden
        importantForAccessibility="no-hide-descendants"
        testID="vizez-code-boxes"
        style={{ flexDirection: 'row', gap: space.sm }}
      >
        {Array.from({ length }, (_, index) => (
          <CodeBox
            key={index}
            digit={value[index]}
            active={index === activeBox}
            invalid={refused}
          />
        ))}
      </View>
      <DynamicTextInput
        ref={input}
        testID="vizez-code-input"
        aria-label="One-time code"
        autoFocus
        autoComplete="one-time-code"
        inputMode="numeric"
        returnKeyType="done"
        submitBehavior="submit"
        caretHidden
        selectionColor="transparent"
        underlineColorAndroid="transparent"
        editable={editable}
        value={value}
        onChangeText={takeText}
        onSubmitEditing={onSubmit}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={[
          StyleSheet.absoluteFill,
          {
            padding: 0,
            backgroundColor: 'transparent',
            // Text without any colour at all gets no paste menu.
            color: withAlpha(colors.label, 1 / 255),
          },
        ]}
      />
    </Animated.View>
  );
}
