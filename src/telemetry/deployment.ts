/*
 * Decides which environment a build counts as and joins that with its platform and commit. The
 * constants are computed once, when the module loads, by the same pure function that is exported
 * for other facts.
 */
import { isDevice } from 'expo-device';
import { buildSettings } from '@/platform/buildSettings';

const environments = ['production', 'preview', 'development', 'ci'] as const;

export type TelemetryEnvironment = (typeof environments)[number];

/** What tells builds and places apart. Rides on every event and log record. */
export type Deployment = {
  environment: TelemetryEnvironment;
  vizez_platform: 'android';
  /** The source commit the build was made of. */
  vizez_release: string;
};

/** The telemetry project. A build that names none measures nothing. */
export const defaultPostHogKey = buildSettings.posthogKey;
export const defaultPostHogHost = buildSettings.posthogHost ?? 'https://us.i.posthog.com';

const release = buildSettings.sourceCommit ?? '';

/**
 * The function is hoisted but reads `environments`, so that array has to stand above this call.
 * The flags left out count as false.
 */
export const deployment: Deployment = {
  environment: telemetryEnvironment({
    configured: buildSettings.vizezEnvironment,
    endpoint: defaultPostHogHost,
    simulator: !isDevice,
    release,
  }),
  vizez_platform: 'android',
  vizez_release: release,
};

export function telemetryEnvironment({
  configured,
  endpoint,
  simulator,
  development = false,
  preview = false,
  release,
  ci = false,
}: {
  configured: string | undefined;
  endpoint: string;
  simulator: boolean;
  development?: boolean;
  preview?: boolean;
  release: string;
  ci?: boolean;
}): TelemetryEnvironment {
  if (endpoint.endsWith('.invalid')) return 'ci';
  // Any configured name but `production` lifts a simulator past the next check; `production` on a
  // simulator still gives `ci`.
  const elsewhere = Boolean(configured) && configured !== 'production';
  if (simulator && !development && !elsewhere) return 'ci';
  // An unknown name such as `qa` finds nothing, and the flags and the commit decide.
  const named = environments.find((environment) => environment === configured);
  if (named) return named;
  if (development) return 'development';
  if (preview) return 'preview';
  if (release) return 'production';
  return ci ? 'ci' : 'development';
}
