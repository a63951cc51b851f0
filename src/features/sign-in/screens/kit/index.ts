export { SignInCapsule, type SignInCapsuleProps } from './SignInCapsule';
export { SignInFieldGroup } from './SignInFieldGroup';
export { SignInError, SignInMessageSlot, SignInSupportingText } from './SignInMessages';
export { SignInStack, type SignInStackEntry } from './SignInStack';
export { SignInStep, signInStepPage, type SignInStepProps } from './SignInStep';
export { SignInTextAction, type SignInTextActionProps } from './SignInTextAction';
export { SignInTextField, type SignInTextFieldProps } from './SignInTextField';
export { WelcomeVersion } from './WelcomeVersion';
