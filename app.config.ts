// Lets this file share the app's own table of variants.
import 'tsx/cjs';
import { spawnSync } from 'node:child_process';
import type { ExpoConfig } from 'expo/config';
import type { BuildSettings } from './src/platform/buildSettings';
import { appLinkPrefixes } from './src/domain/accounts/appLinks';
import { webHost } from './src/domain/base/serviceHosts';
import { registeredFonts } from './src/ui/theme/typefaces';
import { vizezAppIdentity, vizezAppVariant } from './src/platform/appVariants';

const variant = vizezAppVariant(process.env.VIZEZ_APP_VARIANT);
const identity = vizezAppIdentity(variant);

const head = spawnSync('git', ['rev-parse', '--verify', 'HEAD'], { encoding: 'utf8' });

const settings: BuildSettings = {
  vizezAppVariant: variant,
  vizezEnvironment: process.env.VIZEZ_ENVIRONMENT,
  vizezApiUrl: process.env.VIZEZ_API_URL,
  nativeGoogleSignIn: process.env.NATIVE_GOOGLE_SIGN_IN,
  googleWebClientId: process.env.GOOGLE_WEB_CLIENT_ID,
  posthogKey: process.env.POSTHOG_KEY,
  posthogHost: process.env.POSTHOG_HOST,
  sourceCommit: head.status === 0 ? head.stdout.trim() : undefined,
};

const config: ExpoConfig = {
  name: identity.displayName,
  slug: identity.slug,
  scheme: identity.scheme,
  version: '1.0.0',
  orientation: 'default',
  userInterfaceStyle: 'automatic',
  icon: './assets/icon.png',
  platforms: ['android', 'web'],
  runtimeVersion: { policy: 'appVersion' },
  updates: {
    enabled: variant === 'production',
    requestHeaders: { 'expo-channel-name': identity.updatesChannel },
  },
  android: {
    package: identity.androidPackage,
    adaptiveIcon: { foregroundImage: './assets/icon-foreground.png', backgroundColor: '#3d5f90' },
    // With it, Android 13 to 15 keep the back press from the app, which has no native back module.
    predictiveBackGestureEnabled: false,
    // The project's template asks for these; nothing uses them.
    blockedPermissions: [
      'android.permission.SYSTEM_ALERT_WINDOW',
      'android.permission.READ_EXTERNAL_STORAGE',
      'android.permission.WRITE_EXTERNAL_STORAGE',
    ],
    // Only VIEW is claimed for tel: links. DIAL stays with the system's dialer, which gets the
    // emergency numbers: a claim here would bring such a call back to us.
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: appLinkPrefixes.map((pathPrefix) => ({
          scheme: 'https',
          host: webHost,
          pathPrefix,
        })),
      },
      { action: 'VIEW', category: ['BROWSABLE', 'DEFAULT'], data: [{ scheme: 'tel' }] },
    ],
  },
  experiments: { baseUrl: process.env.ZANDLE_BASE_PATH },
  web: { output: 'single', bundler: 'metro', favicon: './assets/icon.png' },
  plugins: [
    // The kit's page is a second, smaller app over the same components.
    ['expo-router', { root: process.env.ZANDLE_ROUTES ?? './src/routes', sitemap: false }],
    'expo-asset',
    // Declares RECORD_AUDIO, which calls need. Recordings play only while the app is in front.
    ['expo-audio', { recordAudioAndroid: true, enableBackgroundPlayback: false }],
    ['expo-font', { android: { fonts: registeredFonts } }],
    'expo-localization',
    'expo-secure-store',
    'expo-sqlite',
    'expo-web-browser',
    [
      'expo-splash-screen',
      {
        image: './assets/splash.png',
        imageWidth: 160,
        backgroundColor: '#f9f9ff',
        dark: { image: './assets/splash-dark.png', backgroundColor: '#111318' },
      },
    ],
  ],
  extra: settings,
};

export default config;
