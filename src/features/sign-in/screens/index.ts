/** The sign-in screens, and what other screens share with them. */
export { AppleSignInButton, type AppleSignInButtonProps } from './buttons';
export { CodeField, type CodeFieldProps } from './code/CodeField';
export { SignInTextAction, type SignInTextActionProps } from './kit';
export {
  browserSocialAuthMessage,
  clearBrowserSocialAuthMessage,
  linkSocialProvider,
  orderedSocialProviders,
  socialProviderName,
  socialSignInCancelled,
  useSocialProviders,
  type SocialProvider,
  type SocialProviders,
} from '../social';
export { SystemCallRecovery } from './SystemCallRecovery';
export { VizezSignIn } from './VizezSignIn';
export { VizezSignInView, type VizezSignInViewProps } from './single-page/VizezSignInView';
