import { parsedUrl } from './parsedUrl';

/** The address a link names, when it is an https one on these hosts, without port or credentials. */
export function trustedLink(link: string, hosts: readonly string[]): URL | undefined {
  const url = parsedUrl(link);
  const isTrusted =
    url?.protocol === 'https:' &&
    hosts.includes(url.hostname) &&
    !url.port &&
    !url.username &&
    !url.password;
  return isTrusted ? url : undefined;
}
