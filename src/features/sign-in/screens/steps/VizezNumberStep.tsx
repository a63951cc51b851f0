/*
 * Asks for the mobile number and sends it, by the button or by the keyboard's send key. The text
 * is held by the parent; the step itself keeps only a handle on the field and a note of whether
 * another step covered it. Its two effects bring the keyboard back, once when the step is
 * uncovered again and once when a send has failed. The first focus is left to `autoFocus`.
 */
import { useEffect, useRef } from 'react';
import { View, type TextInput } from 'react-native';
import { digitsOf } from '@/presentation';
import { useTokens } from '@/ui';
import { SignInAction } from '../buttons';
import { SignInStep, SignInSupportingText, SignInTextField } from '../kit';
import { focusNextFrame } from './focusNextFrame';
import { numberHelp, numberPlaceholder, numberSummary } from './wording';

/** The shortest number in international form. */
const fewestDigits = 8;

export type VizezNumberStepProps = {
  vizezNumber: string;
  busy: boolean;
  error: string | null;
  /** Whether no other step covers this one. */
  onTop: boolean;
  onNumberChange: (text: string) => void;
  onSend: () => void;
  onBack: () => void;
};

export function VizezNumberStep({
  vizezNumber,
  busy,
  error,
  onTop,
  onNumberChange,
  onSend,
  onBack,
}: VizezNumberStepProps) {
  const { space } = useTokens();
  const field = useRef<TextInput>(null);
  // A ref and not state, since noting it must not cause another render.
  const covered = useRef(false);
  useEffect(() => {
    // Read before the next line overwrites it. On the first showing `covered` is false and nothing
    // happens; when the code step opens it turns true, and on the way back `onTop` is true with
    // `covered` still true, so the field is focused.
    const uncovered = onTop && covered.current;
    covered.current = !onTop;
    return uncovered ? focusNextFrame(field) : undefined;
  }, [onTop]);
  // It was locked while the number was sent.
  const refused = !busy && error !== null;
  // `busy` turns `refused` off during each attempt, so a second failure focuses the field again
  // even with the same message. The returned function cancels a focus still due when the step
  // changes or goes away.
  useEffect(() => (refused ? focusNextFrame(field) : undefined), [refused]);
  return (
    <SignInStep
      title="Mobile number"
      summary={numberSummary}
      onBack={onBack}
      backDisabled={busy}
      error={error}
      action={
        <SignInAction
          label={busy ? 'Sending code…' : 'Send code'}
          loading={busy}
          disabled={!busy && digitsOf(vizezNumber).length < fewestDigits}
          onPress={onSend}
        />
      }
    >
      <View style={{ gap: space.xs }}>
        <SignInTextField
          inputRef={field}
          label="Vuvov number"
          placeholder={numberPlaceholder}
          autoComplete="tel"
          autoFocus
          inputMode="tel"
          returnKeyType="send"
          submitBehavior="submit"
          editable={!busy}
          invalid={error !== null}
          value={vizezNumber}
          onChangeText={onNumberChange}
          onSubmitEditing={onSend}
        />
        <SignInSupportingText text={numberHelp} error={error} />
      </View>
    </SignInStep>
  );
}
