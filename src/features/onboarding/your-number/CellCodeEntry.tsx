/*
 * Shows the boxes for a texted code while the form is in its code phase, and nothing otherwise.
 * The form owns the code, the errors and the countdown; a complete code is verified without
 * another tap.
 */
import { View } from 'react-native';
import { formatVizezNumber, vizezAuthenticationContract } from '@/domain';
import { CodeField } from '@/features/sign-in';
import { T, useTokens } from '@/ui';
import { TextAction } from '../cards/TextAction';
import { setupType } from '../steps/setupType';
import type { YourNumber } from './useYourNumber';

export function CellCodeEntry({ form }: { form: YourNumber }) {
  const { space } = useTokens();
  const { phase, code, resendWait, verify } = form;
  // The check also narrows the phase, so that its verification can be read below.
  if (phase.kind !== 'code') return null;
  const busy = form.busy !== undefined;
  // onComplete passes on the text it was given, because the code of this render may still lack the
  // last digit.
  return (
    <View style={{ gap: space.md }}>
      <T variant={setupType.detail} color="labelSecondary">
        {`Enter the code we texted to ${formatVizezNumber(phase.verification.number)}.`}
      </T>
      <CodeField
        sent={phase.verification.id}
        value={code}
        length={vizezAuthenticationContract.otpLength}
        editable={!busy}
        invalid={form.error !== ''}
        shake={form.refusals}
        onChange={form.setCode}
        onComplete={(typed) => void verify(typed)}
        onSubmit={() => void verify(code)}
      />
      {resendWait > 0 ? (
        <T variant={setupType.detail} color="labelSecondary" tabular>
          {`Resend code in ${resendWait} sec`}
        </T>
      ) : (
        <TextAction label="Resend code" disabled={busy} onPress={() => void form.send()} />
      )}
    </View>
  );
}
