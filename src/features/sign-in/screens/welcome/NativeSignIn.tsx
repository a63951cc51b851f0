/*
 * Turns the current step of the sign-in into a stack of screens, with the welcome page always at
 * the bottom. The stack is built anew from `step` on each render, so there is no navigation state
 * here that could drift from the flow. Dismissing a screen calls `onBack`, and the parent is the
 * one to change the step.
 */
import type { ReactNode } from 'react';
import { useTokens } from '@/ui';
import { SignInStack, signInStepPage, type SignInStackEntry } from '../kit';
import type { SignInState, SignInStepName } from '../signInFlow';
import { CodeStep, type CodeStepProps } from '../steps/CodeStep';
import { VizezNumberStep, type VizezNumberStepProps } from '../steps/VizezNumberStep';
import { WelcomePage, type WelcomePageProps } from './WelcomePage';

/**
 * The omitted props are those this component fills in: `onTop` follows from the step, the code's
 * four come from the flow's state under longer names, and `onResend` is `onSend`.
 */
export type NativeSignInProps = Pick<
  SignInState,
  'codeRefusals' | 'codeSends' | 'codeRefused' | 'codeSpent'
> &
  WelcomePageProps &
  Omit<VizezNumberStepProps, 'onTop'> &
  Omit<CodeStepProps, 'refusals' | 'sends' | 'refused' | 'spent' | 'onResend'> & {
    step: SignInStepName;
    /** The e-mail form, while it is the step. */
    email: ReactNode;
  };

/** The welcome page, and the steps of the chosen way on top of it. */
export function NativeSignIn(props: NativeSignInProps) {
  const { step, email, error, activeSocialProvider, onBack } = props;
  const page = signInStepPage(useTokens().platform);
  // A lower screen stays mounted under the others, so it gets the error only while it is the step.
  // Otherwise a refused code would also show as an error on the welcome page.
  const screens: SignInStackEntry[] = [
    {
      key: 'welcome',
      page: 'groupedBackground',
      onDismissed: onBack,
      children: (
        <WelcomePage
          {...props}
          error={step === 'welcome' ? error : null}
          activeSocialProvider={step === 'welcome' ? activeSocialProvider : null}
        />
      ),
    },
  ];
  if (step === 'email') {
    screens.push({ key: 'email', page, onDismissed: onBack, children: email });
  }
  // The number stays in the stack under the code: 'code' gives welcome, number, code. Going back
  // therefore uncovers the same screen, which learns from `onTop` that it is free again.
  if (step === 'vizez' || step === 'code') {
    screens.push({
      key: 'vizez',
      page,
      onDismissed: onBack,
      children: (
        <VizezNumberStep
          {...props}
          error={step === 'vizez' ? error : null}
          onTop={step === 'vizez'}
        />
      ),
    });
  }
  // Nothing lies above this screen, so it takes the error as it comes with the props.
  if (step === 'code') {
    screens.push({
      key: 'code',
      page,
      onDismissed: onBack,
      children: (
        <CodeStep
          {...props}
          refusals={props.codeRefusals}
          sends={props.codeSends}
          refused={props.codeRefused}
          spent={props.codeSpent}
          onResend={props.onSend}
        />
      ),
    });
  }
  return <SignInStack screens={screens} />;
}
