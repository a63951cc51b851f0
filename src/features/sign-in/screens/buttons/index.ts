export {
  AppleSignInButton,
  AppleWelcomeButton,
  type AppleSignInButtonProps,
  type AppleWelcomeButtonProps,
} from './AppleSignInButton';
export { GoogleSignInButton } from './GoogleSignInButton';
export { SignInAction, type SignInActionProps } from './SignInAction';
