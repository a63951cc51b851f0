/*
 * Makes the version text, in which installed values win over configured ones, each part on its
 * own.
 */
import Constants from 'expo-constants';
import type { AndroidInstallation } from '@/native';

type Configured = { version?: string; build?: string | number };

export function appBuildLabel(
  installation: AndroidInstallation | null | undefined,
  configured: Configured,
): string {
  // An absent or zero build is left out below; name 1.2.0 with code 34 gives "Version 1.2.0 ·
  // Build 34".
  const build = installation?.versionCode ?? configured.build;
  return `Version ${installation?.versionName ?? configured.version ?? '0.1.0'}${build ? ` · Build ${build}` : ''}`;
}

export const appVersionLabel = (installation: AndroidInstallation | null | undefined): string =>
  appBuildLabel(installation, { version: Constants.expoConfig?.version });
