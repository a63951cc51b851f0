import { z } from 'zod';
import { decode } from '../base/record';
import { webHost } from '../base/serviceHosts';
import { taggedError } from '../base/taggedError';

export const androidPackageName = 'com.morvanta.vizez';

/** The SHA-256 of the certificate that signs the APKs, in capitals. Without it no APK is taken. */
export const androidUploadCertificate = process.env.EXPO_PUBLIC_VIZEZ_ANDROID_CERTIFICATE ?? '';

export const androidReleaseBase = `https://${webHost}/vizez-api/releases/android`;

const isOurCertificate = (digest: string) => digest !== '' && digest === androidUploadCertificate;
const Revision = z.string().regex(/^[0-9a-f]{40}$/);

/** One APK that was published for direct download. */
export const AndroidRelease = z.object({
  formatVersion: z.literal(1),
  packageName: z.literal(androidPackageName),
  versionCode: z.int().min(1).max(2_100_000_000),
  versionName: z.string().regex(/^\d+\.\d+\.\d+$/),
  revision: Revision,
  certificateSha256: z.string().refine(isOurCertificate),
  apkSha256: z.string().regex(/^[0-9a-f]{64}$/),
  apkBytes: z.int().min(1).max(314_572_800),
  publishedAt: z.string().regex(/^\d{4}-\d{2}-\d{2}T\d{2}:\d{2}:\d{2}\.\d{3}Z$/),
  runtimeVersion: Revision.optional(),
});
export type AndroidRelease = z.infer<typeof AndroidRelease>;

export class InvalidAndroidRelease extends taggedError('InvalidAndroidRelease')<{
  message: string;
}> {}

export const decodeAndroidRelease = (value: unknown): AndroidRelease => AndroidRelease.parse(value);

type Installation = {
  directDownload: boolean;
  packageName: string;
  versionCode: number;
  certificateSha256: string;
  installer: string | null;
};

/** Any other installer is a store, which brings the updates itself. */
const systemInstallers = [
  null,
  'com.android.packageinstaller',
  'com.google.android.packageinstaller',
  'com.samsung.android.packageinstaller',
  'com.android.shell',
];

export function supportsAndroidApkUpdates(installation: Installation): boolean {
  return (
    installation.directDownload &&
    installation.packageName === androidPackageName &&
    Number.isSafeInteger(installation.versionCode) &&
    installation.versionCode > 0 &&
    isOurCertificate(installation.certificateSha256) &&
    systemInstallers.includes(installation.installer)
  );
}

/** The release to offer: one that this installation can take, and that is newer. */
export function requiredAndroidRelease(
  installation: Installation,
  release: AndroidRelease | null,
): AndroidRelease | null {
  return release &&
    supportsAndroidApkUpdates(installation) &&
    release.versionCode > installation.versionCode
    ? release
    : null;
}

/** The newer of two. On a tie the kept one stays, as the same object. */
export function retainAndroidRelease(
  kept: AndroidRelease | null,
  candidate: unknown,
): AndroidRelease {
  const release = decode(AndroidRelease, candidate);
  if (!release)
    throw new InvalidAndroidRelease({ message: 'Android release metadata is invalid.' });
  return kept && kept.versionCode >= release.versionCode ? kept : release;
}

const fileOf = ({ versionCode, apkSha256 }: AndroidRelease) => `${versionCode}/${apkSha256}.apk`;

export const androidApkUrl = (release: AndroidRelease): string =>
  `${androidReleaseBase}/${fileOf(release)}`;
export const androidApkKey = (release: AndroidRelease): string => `android/${fileOf(release)}`;
