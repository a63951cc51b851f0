/*
 * Builds the installation and the releases that the update tests share.
 */
import { decodeAndroidRelease } from '@/domain';
import { installationOf } from '@/platform/simulated/installation';
import { createSystem } from '@/platform/simulated/system';

export const installation = installationOf({ ...createSystem(), directDownload: true });

/**
 * The installation is spread first, so shared fields match it while the version code given here
 * wins.
 */
export const release = (versionCode: number) =>
  decodeAndroidRelease({
    ...installation,
    formatVersion: 1,
    versionCode,
    revision: 'a'.repeat(40),
    apkSha256: 'b'.repeat(64),
    apkBytes: 1,
    publishedAt: '2026-01-01T00:00:00.000Z',
  });
