import Constants from 'expo-constants';

/** What `app.config.ts` fixed for this build. */
export type BuildSettings = {
  vizezAppVariant?: string;
  /** The telemetry environment, where the build names one. */
  vizezEnvironment?: string;
  /** The base URL of the service API. */
  vizezApiUrl?: string;
  /** "1" signs in with Google by its kit on the phone, under this client identifier. */
  nativeGoogleSignIn?: string;
  googleWebClientId?: string;
  posthogKey?: string;
  posthogHost?: string;
  /** The commit the build was made of; absent outside a repository. */
  sourceCommit?: string;
};

export const buildSettings = (Constants.expoConfig?.extra ?? {}) as BuildSettings;

/** Opens the routes that show sample calls, for quality checks. No build that ships has it on. */
export const callUiPreviewEnabled: boolean = false;
