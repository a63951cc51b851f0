import { parsedUrl } from '@/domain';

const recordingTrack =
  /^\/v1\/calls\/[\w-]+\/recording\/(?:owner|remote|assistant|mixed|carrier|carrier-left|carrier-right)$/;

/** What the player fetches. The session travels with it, so it must be a track of our own service. */
export function nativeRecordingUrl(path: string, baseUrl: string): string {
  const base = new URL(baseUrl);
  const basePath = base.pathname.replace(/\/$/, '');
  const url = parsedUrl(path.startsWith('/') ? baseUrl.replace(/\/$/, '') + path : path);
  const servicePath = url?.pathname.startsWith(basePath) ? url.pathname.slice(basePath.length) : '';
  if (url?.origin !== base.origin || !recordingTrack.test(servicePath)) {
    throw new Error('This recording source is not available from Zandle.');
  }
  url.searchParams.set('format', 'mp3');
  return url.href;
}
