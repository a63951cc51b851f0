import { apiBaseUrl, authenticatedRequestHeaders } from '@/api';

export type PictureSource = { uri: string; headers?: Record<string, string> };

/** The session goes only with the service's own paths: another could name a different host. */
export async function pictureSource(path: string): Promise<PictureSource> {
  const uri = `${apiBaseUrl()}${path}`;
  if (!path.startsWith('/v1/')) return { uri };
  return { uri, headers: (await authenticatedRequestHeaders()).headers };
}
