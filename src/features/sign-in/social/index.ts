export { browserSocialAuthMessage, clearBrowserSocialAuthMessage } from './callbackMessage';
export { linkSocialProvider } from './linkSocialProvider';
export { signInWithSocial, socialSignInCancelled } from './signInWithSocial';
export {
  orderedSocialProviders,
  socialProviderName,
  type ProviderAvailability,
  type SocialProvider,
} from './socialProviders';
export { useSocialProviders, type SocialProviders } from './useSocialProviders';
