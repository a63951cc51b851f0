/*
 * Lays out the name and number fields with a Save button in the header, and reports what happens
 * in them through callbacks. Both fields keep their own text: the props give only what they open
 * with, and a later change of name or number in the props doesn't reach them. Saving is possible
 * from the header and from the number field's done key, both under the same condition, and a save
 * that is under way locks the fields.
 */
import { Stack } from 'expo-router';
import { useMemo, useRef, type PropsWithChildren } from 'react';
import { ScrollView, View, type TextInput } from 'react-native';
import { AboveKeyboard } from '@/platform/keyboard';
import type { NumberEdit } from '@/presentation';
import { useLatestHandler } from '@/state';
import {
  Button,
  Glyph,
  OutlinedTextField,
  T,
  useFontScale,
  useReadableWidth,
  useTokens,
  type GlyphName,
} from '@/ui';
import { useFieldHandle, useNumberInput, useOpeningText } from './fieldHandles';
import type { FieldText } from './numberFieldSync';

type Props = {
  name: string;
  number: string;
  busy: boolean;
  canSave: boolean;
  numberError?: string;
  callingCode?: string;
  /** What is being found out about a save. */
  status?: string;
  error: string | null;
  onNameChange: (name: string) => void;
  onNumberChange: (change: NumberEdit) => FieldText;
  onNumberDone: () => void;
  onSave: () => void;
};

export function ContactCreateForm(props: Props) {
  const { busy, numberError, callingCode, status, error, onNameChange, onNumberDone } = props;
  const { space } = useTokens();
  const maxWidth = useReadableWidth();
  const numberInput = useRef<TextInput>(null);
  const name = useFieldHandle();
  useOpeningText(name.handle, props.name);
  const number = useNumberInput(props.number, props.onNumberChange);

  const maySave = props.canSave && !busy;
  const save = useLatestHandler(props.onSave);
  // Rebuilt only when maySave or save changes, so a keystroke that leaves both alone hands the
  // header the same object.
  const options = useMemo(
    () => ({ headerRight: () => <Button quiet label="Save" disabled={!maySave} onPress={save} /> }),
    [maySave, save],
  );
  // Gives way to numberError beneath the number field, so only one of the two is seen at a time.
  const hint = callingCode
    ? `A number without + is read as a ${callingCode} number.`
    : 'Include + and the country code.';

  return (
    <AboveKeyboard style={{ flex: 1 }}>
      <Stack.Screen options={options} />
      <ScrollView
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{
          width: '100%',
          maxWidth,
          alignSelf: 'center',
          padding: space.lg,
          gap: space.md,
        }}
      >
        <WithGlyph glyph="person">
          <OutlinedTextField
            label="Name"
            value={name.value}
            onChangeText={(text) => {
              // The field's value comes from this handle and not from the name prop, so without
              // this call the typed text would not stay in the field.
              name.handle.setText(text);
              onNameChange(text);
            }}
            autoFocus
            autoCapitalize="words"
            maxLength={200}
            editable={!busy}
            enterKeyHint="next"
            submitBehavior="submit"
            onSubmitEditing={() => numberInput.current?.focus()}
          />
        </WithGlyph>
        <WithGlyph glyph="call">
          <OutlinedTextField
            {...number}
            label="Vuvov"
            inputRef={numberInput}
            onBlur={() => {
              // This onBlur replaces the one spread in from number, so it has to call that one
              // itself. It writes the formatted number at once instead of waiting for the typing
              // pause to end.
              number.onBlur();
              onNumberDone();
            }}
            onSubmitEditing={() => {
              // Runs even when saving isn't possible, so that pressing done on an invalid number
              // shows why nothing was saved.
              onNumberDone();
              if (maySave) save();
            }}
            inputMode="tel"
            enterKeyHint="done"
            editable={!busy}
            invalid={numberError !== undefined}
            supportingText={numberError ?? hint}
          />
        </WithGlyph>
        {status && (
          <T aria-live="polite" variant="bodyMedium" color="labelSecondary">
            {status}
          </T>
        )}
        {error && (
          <T role="alert" variant="bodyMedium" color="destructive">
            {error}
          </T>
        )}
      </ScrollView>
    </AboveKeyboard>
  );
}

function WithGlyph({ glyph, children }: PropsWithChildren<{ glyph: GlyphName }>) {
  const { colors, space } = useTokens();
  // The padding below grows with the font size: 24 at a scale of 1, and 34 at 1.5.
  const fontScale = useFontScale();
  return (
    <View style={{ flexDirection: 'row', gap: space.lg }}>
      {/* Level with the field's text, which stands beneath half a label. */}
      <View style={{ paddingTop: 20 * fontScale + 4 }}>
        <Glyph name={glyph} color={colors.labelSecondary} />
      </View>
      <View style={{ flex: 1 }}>{children}</View>
    </View>
  );
}
