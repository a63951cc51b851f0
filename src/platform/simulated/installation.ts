import type { System } from './system';

/** What the browser build and the sandbox take for the certificate that signs the APKs. */
export const demoCertificate = 'DE'.repeat(32);

export const installationOf = ({ directDownload }: System) => ({
  directDownload,
  packageName: 'com.morvanta.vizez',
  versionCode: 100,
  versionName: '1.0.0',
  certificateSha256: demoCertificate,
  installer: directDownload ? null : 'com.android.vending',
});

export const createDeveloperModule = (system: System) => ({
  async access() {
    const { versionName, versionCode } = installationOf(system);
    return {
      allowed: system.developer !== 'none',
      localHttp: system.developer === 'local',
      version: versionName,
      build: String(versionCode),
    };
  },
  crashNative: async () => void (system.crashes += 1),
});
