/*
 * Asks the web host about the APK with a HEAD request and builds the release from the response
 * headers, so no APK bytes are downloaded. A failure throws, which the update checker counts as an
 * unsuccessful check.
 */
import { type AndroidRelease, androidPackageName, decodeAndroidRelease, webHost } from '@/domain';
import { webHostAddress } from '@/platform/downloads';
import { httpFetch } from '@/platform/http';

const CHECK_TIMEOUT_MS = 8000;

/** The published release, or null while it is the kept one. It asks without session or app headers. */
export async function fetchAndroidRelease(
  kept: AndroidRelease | null,
): Promise<AndroidRelease | null> {
  const { ok, status, headers } = await httpFetch(
    webHostAddress(`https://${webHost}/download/android.apk`),
    {
      method: 'HEAD',
      headers: kept ? { 'If-None-Match': `"${kept.apkSha256}"` } : {},
      signal: AbortSignal.timeout(CHECK_TIMEOUT_MS),
    },
  );
  // Must come before the `ok` test, since 304 is not an ok status and would throw.
  if (status === 304 && kept) return null;
  if (!ok) throw new Error('Update check unavailable.');
  // A missing Last-Modified gives an invalid date, whose `toISOString` throws. A missing number
  // header becomes 0 and is left to the decoder.
  return decodeAndroidRelease({
    formatVersion: 1,
    packageName: androidPackageName,
    versionCode: Number(headers.get('X-Vuvov-Android-Version-Code')),
    versionName: headers.get('X-Vuvov-Android-Version'),
    revision: headers.get('X-Vuvov-Android-Revision'),
    certificateSha256: headers.get('X-Vuvov-Android-Certificate'),
    apkSha256: headers.get('X-Checksum-Sha256'),
    apkBytes: Number(headers.get('Content-Length')),
    publishedAt: new Date(headers.get('Last-Modified') ?? NaN).toISOString(),
  });
}
