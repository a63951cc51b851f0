/**
 * Turns a build's setting into one of two variants, and a variant into the names and identifiers
 * it goes by. The setting has to pass through vizezAppVariant first, because vizezAppIdentity
 * looks its argument up unchecked.
 */
export type AppVariant = 'production' | 'development';

export type AppIdentity = {
  displayName: string;
  slug: string;
  /** The scheme of the app's own links and of browser sign-in returns. */
  scheme: string;
  iosBundleIdentifier: string;
  androidPackage: string;
  cacheApp: string;
  updatesChannel: string;
};

/**
 * The Record type makes the compiler ask for an entry here for each variant that is added.
 */
const identities: Record<AppVariant, AppIdentity> = {
  production: {
    displayName: 'Zandle',
    slug: 'vizez-app',
    scheme: 'vizez-app',
    iosBundleIdentifier: 'com.morvanta.phoneapp',
    androidPackage: 'com.morvanta.vizez',
    cacheApp: 'mobile',
    updatesChannel: 'main',
  },
  development: {
    displayName: 'Zandle Dev',
    slug: 'vizez-app-dev',
    scheme: 'vizez-app-dev',
    iosBundleIdentifier: 'com.morvanta.phoneapp.dev',
    androidPackage: 'com.morvanta.vizez.dev',
    cacheApp: 'mobile-development',
    updatesChannel: 'development',
  },
};

export function vizezAppVariant(configured: unknown): AppVariant {
  // A build that sets nothing is a production build; only an unknown value throws.
  if (configured === undefined || configured === null || configured === '') return 'production';
  if (configured === 'production' || configured === 'development') return configured;
  throw new Error('VIZEZ_APP_VARIANT must be production or development.');
}

export function vizezAppIdentity(variant: AppVariant): AppIdentity {
  return identities[variant];
}
