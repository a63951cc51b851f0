/*
 * Holds the state of a sign-in and the operations that move it along: sending a code, verifying
 * it, and signing in through a social provider. Operations run through one wrapper that sets busy,
 * clears the old error and drops a call made meanwhile. They publish changes to a shared snapshot,
 * from which the current step is derived rather than stored. Failures end up as a sentence in that
 * snapshot instead of being thrown to the caller.
 */
import { plainError, vizezAuthenticationContract } from '@/domain';
import { haptics } from '@/platform/haptics';
import { readNetwork } from '@/platform/network';
import { observeOperation } from '@/telemetry';
import { answered } from '@/api/auth/answered';
import { authClient } from '@/api/auth/authClient';
import { authenticationError, normalizeLoginVizezNumber } from '@/api/auth/signInRules';
import { answerLost } from '@/api/lostAnswer';
import { withRequestDeadline } from '@/api/requestDeadline';
import { failureStatus } from '@/api/responseFailure';
import { createClientPublication } from '@/state';
import { codeRefusal } from './codeRefusal';
import {
  browserSocialAuthMessage,
  signInWithSocial,
  socialProviderName,
  socialSignInCancelled,
  type SocialProvider,
} from '../social';

const { otpLength, otpResendCooldownSeconds } = vizezAuthenticationContract;

/**
 * How long a request for a code may stay unanswered: 15 seconds.
 */
const CODE_ANSWER_MS = 15_000;
const unconfirmedCode =
  "We couldn't confirm that your code was sent. If it doesn't arrive, use Resend code.";

export type SignInState = {
  /** The number as typed, kept when the person steps back. */
  vizezNumber: string;
  /** Where the last code was sent; empty while none is awaited. */
  pendingNumber: string;
  code: string;
  /**
   * Wrong codes since the last sending; a spent code does not count.
   */
  codeRefusals: number;
  /**
   * Counts over the whole life of the flow; stepping back does not reset it.
   */
  codeSends: number;
  /**
   * The last code was wrong. Typing something new clears it.
   */
  codeRefused: boolean;
  /**
   * The code can't be used any more. Typing does not clear this; a new sending or stepping back
   * does.
   */
  codeSpent: boolean;
  /** When a new code may be asked for. */
  resendAt: number;
  busy: boolean;
  vizezChosen: boolean;
  emailChosen: boolean;
  emailBusy: boolean;
  email: string;
  activeSocialProvider: SocialProvider | null;
  error: string | null;
};

export type SignInStepName = 'welcome' | 'vizez' | 'code' | 'email';

export function signInStep(state: SignInState): SignInStepName {
  // The order matters: during the code step vizezChosen is usually still true, so pendingNumber
  // has to be asked first. Clearing pendingNumber alone then leads back to the number.
  if (state.emailChosen) return 'email';
  if (state.pendingNumber) return 'code';
  return state.vizezChosen ? 'vizez' : 'welcome';
}

/** A running sign-in is not left half done. */
export const backBlocked = ({ busy, emailChosen, emailBusy }: SignInState) =>
  busy || (emailChosen && emailBusy);

/** Told of every sign-in that succeeded; what it does belongs to the sign-in. */
export type OnAuthenticated = () => Promise<void>;

export type SignInFlow = ReturnType<typeof createSignInFlow>;

/** Leads through the ways to sign in. One operation runs at a time; a second one is dropped. */
export function createSignInFlow() {
  const { publish, getSnapshot, subscribe } = createClientPublication<SignInState>({
    vizezNumber: '',
    pendingNumber: '',
    code: '',
    codeRefusals: 0,
    codeSends: 0,
    codeRefused: false,
    codeSpent: false,
    resendAt: 0,
    busy: false,
    vizezChosen: false,
    emailChosen: false,
    emailBusy: false,
    email: '',
    activeSocialProvider: null,
    error: browserSocialAuthMessage(),
  });
  // Merges into the latest snapshot, so what is typed while an operation runs is not overwritten
  // by it.
  const change = (changes: Partial<SignInState>) => publish({ ...getSnapshot(), ...changes });

  const fail = (error: string, changes: Partial<SignInState> = {}) => {
    haptics.reject();
    change({ ...changes, error });
  };

  async function attempt(operation: () => Promise<void>): Promise<void> {
    // Nothing is awaited between this check and setting busy, so two calls in a row can't both
    // pass.
    if (getSnapshot().busy) return;
    change({ busy: true, error: null });
    haptics.select();
    try {
      await operation();
    } finally {
      // Touches busy alone, so an error set by the operation stays on show.
      change({ busy: false });
    }
  }

  const sendCode = () =>
    attempt(async () => {
      try {
        // Throws for a number it can't use, before any request is made; pendingNumber stays as it
        // was.
        const vizezNumber = normalizeLoginVizezNumber(getSnapshot().vizezNumber);
        const confirmed = await askForCode(vizezNumber);
        change({
          pendingNumber: vizezNumber,
          codeRefused: false,
          codeSpent: false,
          codeRefusals: 0,
          codeSends: getSnapshot().codeSends + 1,
          resendAt: Date.now() + otpResendCooldownSeconds * 1000,
        });
        // Comes after the change above, so the code step opens with this warning in it.
        if (!confirmed) fail(unconfirmedCode);
      } catch (error) {
        fail(failureSentence(error, "We couldn't send a sign-in code."));
      }
    });

  async function verifyCode(
    onAuthenticated: OnAuthenticated,
    code = getSnapshot().code,
  ): Promise<void> {
    // Checked before the length, so that a call during a running operation does not replace its
    // message.
    if (getSnapshot().busy) return;
    // The length alone is not enough: with six digits asked for, 12a456 has the right length and
    // is stopped by the second test.
    if (code.length !== otpLength || /\D/.test(code)) {
      return change({ error: `Enter the ${otpLength}-digit code.` });
    }
    return attempt(async () => {
      try {
        const { pendingNumber: vizezNumber } = getSnapshot();
        await observeOperation('sign_in_verify', async () =>
          answered(await authClient.phoneNumber.verify({ vizezNumber, code })),
        );
        // Inside the try block, so a session that fails to open is reported as a failed sign-in.
        await onAuthenticated();
        haptics.confirm();
      } catch (error) {
        const refusal = codeRefusal(error);
        // The failure says nothing about the code, so it stays in the field for another try.
        if (!refusal) return fail(failureSentence(error, "That code didn't work. Try again."));
        const wrong = refusal.kind === 'wrong';
        fail(refusal.message, {
          code: '',
          codeRefused: wrong,
          codeSpent: !wrong,
          codeRefusals: getSnapshot().codeRefusals + Number(wrong),
        });
      }
    });
  }

  const signInWith = (onAuthenticated: OnAuthenticated, provider: SocialProvider) =>
    attempt(async () => {
      change({ activeSocialProvider: provider });
      try {
        await signInWithSocial(provider);
        await onAuthenticated();
        haptics.confirm();
      } catch (error) {
        // Cancelling is no error: nothing is shown, and the finally block still clears the
        // provider.
        if (socialSignInCancelled(error)) return;
        fail(`We couldn't sign in with ${socialProviderName(provider)}. Try again.`);
      } finally {
        change({ activeSocialProvider: null });
      }
    });

  // Leaves the typed number and vizezChosen alone, so the person lands on the number step with it
  // filled in.
  function resetVizezFlow(): void {
    const changes = { codeRefused: false, codeSpent: false, error: null, resendAt: 0 };
    change({ pendingNumber: '', code: '', ...changes });
  }

  function returnToOptions(): void {
    resetVizezFlow();
    change({ vizezChosen: false });
  }

  return {
    getSnapshot,
    subscribe,
    sendCode,
    verifyCode,
    signInWith,
    resetVizezFlow,
    returnToOptions,
    chooseVizez: () => change({ vizezChosen: true, error: null }),
    chooseEmail: () => change({ emailChosen: true, error: null }),
    typeNumber: (vizezNumber: string) => change({ vizezNumber }),
    // A refusal empties the code itself. Emptying the field therefore keeps the refused mark, and
    // only new input clears it.
    typeCode: (code: string) => change(code ? { code, codeRefused: false } : { code }),
    typeEmail: (email: string) => change({ email }),
    reportEmailBusy: (emailBusy: boolean) => change({ emailBusy }),

    back(): void {
      const step = signInStep(getSnapshot());
      if (step === 'email') change({ emailChosen: false });
      else if (step === 'code') resetVizezFlow();
      else returnToOptions();
    },
  };
}

/**
 * False when the answer was lost, or takes so long that the code may come before it: whoever gets one
 * needs a field for it all the same.
 */
async function askForCode(vizezNumber: string): Promise<boolean> {
  // Read as the request starts, since the connection may be back by the time it fails. A reading
  // that fails or is unknown counts as online.
  const offline = readNetwork().then(
    ({ isConnected }) => isConnected === false,
    () => false,
  );
  const send = () =>
    observeOperation('sign_in_code', async () =>
      answered(await authClient.phoneNumber.sendOtp({ vizezNumber })),
    );
  try {
    await withRequestDeadline(undefined, send, CODE_ANSWER_MS);
    return true;
  } catch (error) {
    // Of all faults only a time-out leaves open whether the service has sent one.
    const unheard = [undefined, 408, 504].includes(failureStatus(error)) && answerLost(error);
    // An offline phone can't have reached the service, so that stays an error. A 504 while online
    // returns false, and the caller still opens the code field.
    if (!unheard || (await offline)) throw error;
    return false;
  }
}

/** The service's refusals are meant for people; what is said of a lost connection or a fault isn't. */
function failureSentence(error: unknown, fallback: string): string {
  // Object() turns null and undefined into an empty object, so reading the status can't throw.
  const { status } = Object(error) as { status?: unknown };
  // A 429 keeps the service's own sentence; a 503, or an error without a status, gets the general
  // wording.
  const refused = typeof status === 'number' && status < 500;
  return refused ? authenticationError(error, fallback) : plainError(error, fallback);
}
