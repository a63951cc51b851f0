/*
 * Asks for the texted code and offers to verify it or to send another. The step keeps no state:
 * the code, the countdown and the outcome of the last attempt come in as props, and what the user
 * does goes out through callbacks. The button and the field's submit both lead to `onVerify`,
 * while a completed code has a callback of its own. `busy` locks the field and the way back while
 * a request runs.
 */
import { View } from 'react-native';
import { vizezAuthenticationContract } from '@/domain';
import { minutesAndSeconds } from '@/presentation';
import { T, useTokens } from '@/ui';
import { SignInAction } from '../buttons';
import { CodeField } from '../code/CodeField';
import { SignInMessageSlot, SignInStep, SignInTextAction } from '../kit';
import { codeSummary } from './wording';

const { otpLength } = vizezAuthenticationContract;

export type CodeStepProps = {
  /** Where the code was sent. */
  pendingNumber: string;
  /**
   * What has been typed so far, held by the parent and changed through `onCodeChange`.
   */
  code: string;
  busy: boolean;
  error: string | null;
  /** How many codes were refused as wrong since the last one was sent. */
  refusals: number;
  /**
   * A running count, so each new code changes the value the field gets, even when the number stays
   * the same.
   */
  sends: number;
  /**
   * Marks the field as invalid. `refusals` goes along with it because a second wrong code would
   * leave this flag true, while the count goes from 1 to 2.
   */
  refused: boolean;
  /** The sent code can't be used any more: only a new one helps. */
  spent: boolean;
  resendSeconds: number;
  onCodeChange: (code: string) => void;
  /**
   * Gets the code as an argument, unlike `onVerify`, so the parent needn't wait for its own state
   * to catch up.
   */
  onCodeComplete: (code: string) => void;
  onVerify: () => void;
  onResend: () => void;
  onBack: () => void;
};

export function CodeStep({
  pendingNumber,
  code,
  busy,
  error,
  refusals,
  sends,
  refused,
  spent,
  resendSeconds,
  onCodeChange,
  onCodeComplete,
  onVerify,
  onResend,
  onBack,
}: CodeStepProps) {
  return (
    <SignInStep
      title="Enter your code"
      summary={codeSummary(pendingNumber)}
      onBack={onBack}
      backDisabled={busy}
      error={error}
      action={<VerifyAction code={code} busy={busy} spent={spent} onVerify={onVerify} />}
    >
      <CodeField
        sent={sends}
        value={code}
        length={otpLength}
        editable={!busy && !spent}
        invalid={refused}
        shake={refusals}
        onChange={onCodeChange}
        onComplete={onCodeComplete}
        onSubmit={onVerify}
      />
      <SignInMessageSlot error={error} />
      <ResendCode seconds={resendSeconds} busy={busy} onResend={onResend} />
    </SignInStep>
  );
}

type VerifyActionProps = Pick<CodeStepProps, 'code' | 'busy' | 'spent' | 'onVerify'>;

/**
 * While busy the button isn't marked disabled but loading, even if the code is short or spent.
 * Otherwise it needs a usable code with at least `otpLength` characters.
 */
function VerifyAction({ code, busy, spent, onVerify }: VerifyActionProps) {
  return (
    <SignInAction
      label={busy ? 'Signing in…' : 'Sign in'}
      loading={busy}
      disabled={!busy && (spent || code.length < otpLength)}
      onPress={onVerify}
    />
  );
}

function ResendCode({
  seconds,
  busy,
  onResend,
}: {
  seconds: number;
  busy: boolean;
  onResend: () => void;
}) {
  // The countdown gives way to the action at 0, so there is no button to press before then.
  return seconds > 0 ? (
    <ResendCountdown seconds={seconds} />
  ) : (
    <SignInTextAction label="Resend code" busy={busy} onPress={onResend} />
  );
}

/**
 * Plain text rather than a disabled button. It is at least `touchTarget` high, the least height of
 * something that can be pressed, so the line doesn't shrink to its text.
 */
function ResendCountdown({ seconds }: { seconds: number }) {
  const { touchTarget } = useTokens();
  return (
    <View style={{ minHeight: touchTarget, justifyContent: 'center' }}>
      <T variant="callout" color="labelSecondary" tabular align="center">
        {`Resend code in ${minutesAndSeconds(seconds)}`}
      </T>
    </View>
  );
}
