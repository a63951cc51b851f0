export {
  browserSocialAuthMessage,
  clearBrowserSocialAuthMessage,
  consumedSocialCallbackUrl,
  socialAuthCallbackMessage,
} from './callbackMessage';
export {
  desktopCallState,
  desktopSignIn,
  vizezDesktop,
  type DesktopCallState,
  type DesktopShell,
} from './desktopShell';
export {
  linkBrowserSocialIdentity,
  linkNativeSocialIdentity,
  type AccountSnapshot,
  type LinkedIdentity,
  type NativeIdentityToken,
} from './linkedIdentity';
export { linkSocialProvider } from './linkSocialProvider';
export { nativeGoogleIdToken } from './nativeGoogle';
export { readCachedProviders, writeCachedProviders } from './providerDiscovery';
export { signInWithSocial, socialSignInCancelled } from './signInWithSocial';
export {
  orderedSocialProviders,
  socialAuthRoute,
  socialProviderName,
  visibleSocialProviders,
  type ProviderAvailability,
  type SocialAuthRoute,
  type SocialProvider,
} from './socialProviders';
export { useSocialProviders, type SocialProviders } from './useSocialProviders';
