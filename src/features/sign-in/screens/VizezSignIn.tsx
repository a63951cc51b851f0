/*
 * Connects one sign-in flow object to the native page. The flow's snapshot is spread into
 * `NativeSignIn` as props, and the page's callbacks call the flow's methods, whose changes come
 * back through the subscription. The step is derived from the snapshot on each render, not stored
 * beside it. `onAuthenticated` goes to the email page and to the flow calls for a provider or a
 * code.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { createLocalQaVizezSignInTrace } from '@/features/updates';
import { onSystemBack } from '@/platform/systemBack';
import { useSecondsLeft } from '@/presentation';
import { track } from '@/telemetry';
import { EmailSignIn } from './EmailSignIn';
import { backBlocked, createSignInFlow, signInStep, type OnAuthenticated } from './signInFlow';
import { clearBrowserSocialAuthMessage, useSocialProviders } from '../social';
import { NativeSignIn } from './welcome/NativeSignIn';

/** Everything that somebody who isn't signed in sees. */
export function VizezSignIn({ onAuthenticated }: { onAuthenticated: OnAuthenticated }) {
  // Created once per mount, so the subscription and the callbacks stay tied to the same flow
  // across renders.
  const [flow] = useState(createSignInFlow);
  const state = useSyncExternalStore(flow.subscribe, flow.getSnapshot);
  const socialProviders = useSocialProviders();
  const resendSeconds = useSecondsLeft(state.resendAt);
  const step = signInStep(state);

  const [trace] = useState(createLocalQaVizezSignInTrace);
  const { vizezNumber, busy } = state;
  useEffect(() => trace('state-committed', vizezNumber, busy), [trace, vizezNumber, busy]);

  useEffect(clearBrowserSocialAuthMessage, []);

  // The effect depends on whether a number is pending, not on which, so replacing one pending
  // number by another doesn't report the step again.
  const awaitsCode = state.pendingNumber !== '';
  useEffect(() => {
    const chosen = state.vizezChosen ? 'enter_number' : 'choose_sign_in_method';
    track('vizez_onboarding_step', { step: awaitsCode ? 'verify_code' : chosen });
  }, [awaitsCode, state.vizezChosen]);

  const leavable = step !== 'welcome';
  useEffect(() => {
    if (!leavable) return;
    // The handler reads the snapshot when back is pressed, so it needn't be registered again for
    // each change of state.
    return onSystemBack(() => {
      if (!backBlocked(flow.getSnapshot())) flow.back();
      return true;
    });
  }, [flow, leavable]);

  return (
    <NativeSignIn
      {...state}
      step={step}
      resendSeconds={resendSeconds}
      socialProviders={socialProviders}
      email={
        step === 'email' && (
          <EmailSignIn
            email={state.email}
            onEmailChange={flow.typeEmail}
            onBusyChange={flow.reportEmailBusy}
            onAuthenticated={onAuthenticated}
            onBack={flow.back}
          />
        )
      }
      onVizez={flow.chooseVizez}
      onEmail={flow.chooseEmail}
      onSocial={(provider) => void flow.signInWith(onAuthenticated, provider)}
      onNumberChange={(typed) => {
        trace('input-received', typed, null);
        flow.typeNumber(typed);
      }}
      onCodeChange={flow.typeCode}
      onSend={() => {
        trace('submit-received', vizezNumber, busy);
        void flow.sendCode();
      }}
      onVerify={() => void flow.verifyCode(onAuthenticated)}
      onCodeComplete={(code) => void flow.verifyCode(onAuthenticated, code)}
      onBack={flow.back}
    />
  );
}
