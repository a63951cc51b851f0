/*
 * Checks how facts about a build map to an environment name. Each row overrides a base build that
 * has a commit, runs on a device and names no environment.
 */
import { telemetryEnvironment } from './deployment';

// Importing the module computes its constants at once, so both of its sources are replaced before
// it loads.
jest.mock('expo-device', () => ({ isDevice: true }));
jest.mock('@/platform/buildSettings', () => ({ buildSettings: {} }));

const build = {
  configured: undefined,
  endpoint: 'https://eu.i.posthog.com',
  simulator: false,
  release: 'a1b2',
};

test.each<[Partial<Parameters<typeof telemetryEnvironment>[0]>, string]>([
  [{}, 'production'],
  [{ configured: 'preview' }, 'preview'],
  [{ configured: 'qa' }, 'production'],
  [{ configured: 'preview', endpoint: 'https://telemetry.invalid' }, 'ci'],
  [{ simulator: true }, 'ci'],
  [{ simulator: true, configured: 'production' }, 'ci'],
  [{ simulator: true, configured: 'development' }, 'development'],
  [{ simulator: true, development: true }, 'development'],
  [{ preview: true }, 'preview'],
  [{ release: '' }, 'development'],
  [{ release: '', ci: true }, 'ci'],
])('%p measures as %s', (facts, environment) => {
  expect(telemetryEnvironment({ ...build, ...facts })).toBe(environment);
});
