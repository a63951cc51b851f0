import type { AppPlatform } from '@/api/auth/sessionRules';

export type SocialProvider = 'google' | 'apple';

/** Which providers the service offers. */
export type ProviderAvailability = Record<SocialProvider, boolean>;

export const socialProviderName = (provider: SocialProvider) =>
  provider === 'apple' ? 'Apple' : 'Google';

/** The offered providers in the order in which a platform shows them. */
export function orderedSocialProviders(
  offered: ProviderAvailability,
  platform: AppPlatform,
): SocialProvider[] {
  const order = ['google', 'apple'] as const;
  return (platform === 'android' ? order : order.toReversed()).filter((name) => offered[name]);
}

export function visibleSocialProviders(
  { apple, google }: ProviderAvailability,
  platform: AppPlatform,
  nativeApple: boolean,
): ProviderAvailability {
  return { apple: apple && (platform !== 'ios' || nativeApple), google };
}

/** By a token from the provider's kit on the device, or by a visit to its page. */
export type SocialAuthRoute = 'native-token' | 'browser' | 'unsupported';

export function socialAuthRoute(
  platform: string,
  provider: SocialProvider,
  androidNativeGoogleReady: boolean,
  iosReady = true,
): SocialAuthRoute {
  switch (platform) {
    case 'android':
      return provider === 'google' && androidNativeGoogleReady ? 'native-token' : 'browser';
    case 'ios':
      return iosReady ? 'native-token' : 'browser';
    case 'web':
      return 'browser';
    default:
      return 'unsupported';
  }
}
