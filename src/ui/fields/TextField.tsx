/*
 * Puts a text input into a filled or an outlined frame, with a supporting line beneath. Focus is
 * kept as state here, and together with the text it decides whether the label floats; the
 * placeholder and the frame follow from that. The exported components only fix `filled`, and props
 * that aren't picked out go on to the input.
 */
import { useState, type ComponentProps, type ReactNode, type Ref } from 'react';
import { View, type StyleProp, type TextInput, type ViewStyle } from 'react-native';
import { Glyph } from '../glyphs';
import { DynamicTextInput, T, useBroughtIntoView } from '../text';
import { useTokens } from '../theme';
import { useFieldMetrics } from './fieldLook';
import { MaterialFilledField } from './MaterialFilledField';
import { OutlinedFrame } from './OutlinedFrame';

export type TextFieldProps = Omit<ComponentProps<typeof TextInput>, 'style'> & {
  /** Also its spoken name; a field without one needs `aria-label`. */
  label?: string;
  /**
   * Reaches the text input itself, not the view around the field.
   */
  inputRef?: Ref<TextInput>;
  /** Stands at the field's end, in the place of the error icon. */
  trailing?: ReactNode;
  invalid?: boolean;
  /** A line beneath the field, in the error's colour while it is invalid. */
  supportingText?: string | null;
  /** In place of a filled field's tint. */
  containerColor?: string;
  /**
   * Goes to the outer view, which holds both the frame and the supporting line.
   */
  style?: StyleProp<ViewStyle>;
};

export const FilledTextField = (field: TextFieldProps) => <TextField {...field} filled />;
export const OutlinedTextField = (field: TextFieldProps) => <TextField {...field} filled={false} />;

/** Its placeholder shows once the label has made room for it. */
function TextField({
  filled,
  label,
  inputRef,
  trailing,
  invalid = false,
  supportingText,
  containerColor,
  style,
  placeholder,
  onFocus,
  onBlur,
  ...input
}: TextFieldProps & { filled: boolean }) {
  const { colors, space, type } = useTokens();
  const { centred, labelLine } = useFieldMetrics();
  const [focused, setFocused] = useState(false);
  const Frame = filled ? MaterialFilledField : OutlinedFrame;
  // A valid field passes false and an invalid one its message, so a changed message is a changed
  // value for the hook.
  const refused = useBroughtIntoView<View>(invalid && supportingText);
  // Only a filled field's label floats inside the box, so its text has to stand lower. At the
  // ordinary size 18 + 6 above, a line of 24 and 8 below fill the height of 56; otherwise it is
  // 16, 24 and 16.
  const belowLabel = filled && label !== undefined;
  // `??` passes over null and undefined only, so an empty `value` brings the label down even when
  // there is a `defaultValue`.
  const floated = focused || Boolean(input.value ?? input.defaultValue);
  // `input` is spread after `aria-label`, so a caller's own spoken name replaces the label.
  return (
    <View ref={refused} style={style}>
      <Frame
        label={label}
        floated={floated}
        focused={focused}
        invalid={invalid}
        containerColor={containerColor}
      >
        <DynamicTextInput
          aria-label={label}
          {...input}
          ref={inputRef}
          placeholder={focused || !label ? placeholder : undefined}
          placeholderTextColor={colors.labelTertiary}
          selectionColor={colors.tint}
          underlineColorAndroid="transparent"
          onFocus={(event) => {
            // `onFocus` and `onBlur` are taken out of `input`, so the caller's handlers run only
            // because they are called here, after the state is set.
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
              color: input.editable === false ? colors.labelSecondary : colors.label,
              includeFontPadding: false,
              textAlignVertical: input.multiline ? 'top' : 'center',
              paddingTop: belowLabel ? labelLine + 6 : centred,
              paddingBottom: belowLabel ? 8 : centred,
              paddingStart: 16,
              paddingEnd: trailing ? 0 : invalid ? 12 : 16,
            },
          ]}
        />
        {trailing ?? (invalid && <FieldErrorIcon />)}
      </Frame>
      {supportingText ? (
        <T
          variant="bodySmall"
          color={invalid ? 'destructive' : 'labelSecondary'}
          aria-live="polite"
          style={{ paddingHorizontal: space.lg, paddingTop: space.xs }}
        >
          {supportingText}
        </T>
      ) : null}
    </View>
  );
}

/**
 * Drawn only for an invalid field without `trailing`; its margin keeps it off the field's end.
 */
function FieldErrorIcon() {
  const { colors, space } = useTokens();
  return (
    <View style={{ marginEnd: space.md }}>
      <Glyph filled name="error" color={colors.destructive} />
    </View>
  );
}
