import { apiHost, parsedUrl, webHost } from '@/domain';
import { browserOrigin, serviceAddress } from '@/platform/serviceAddress';

const SETTING = 'VIZEZ_API_URL';
const longestAddress = 512;

const productionAddress = `https://${apiHost}/vizez-api`;
/** The same service behind the public web host, which phones reach it by. */
const publicAddress = `https://${webHost}/vizez-api`;

/** What every path of the service is appended to. An unusable setting throws, at every call. */
export function apiBaseUrl(): string {
  return resolveApiBaseUrl(serviceAddress, browserOrigin);
}

export function resolveApiBaseUrl(configured: string | undefined, origin?: string): string {
  if (!configured?.trim()) {
    if (origin !== undefined) {
      return `${normalizedSecureEndpoint(origin, 'Browser origin')}/vizez-api`;
    }
    throw new Error(`${SETTING} is required in native Vuvov builds. Set it to the public API URL.`);
  }
  const address = normalizedSecureEndpoint(configured, SETTING);
  return address === productionAddress ? publicAddress : address;
}

/** An address that secrets may be sent to, in one spelling; the label begins every complaint. */
export function normalizedSecureEndpoint(text: string, label: string): string {
  const url = parsedUrl(text.trim());
  if (!url) throw new Error(`${label} must be an absolute HTTPS URL.`);
  const secure =
    url.protocol === 'https:' || (url.protocol === 'http:' && loopbackHost(url.hostname));
  if (!secure || url.username || url.password || url.search || url.hash) {
    throw new Error(
      `${label} must use HTTPS (or HTTP on loopback) without credentials, query, or fragment.`,
    );
  }
  const address = `${url.origin}${url.pathname}`.replace(/\/+$/, '');
  if (address.length > longestAddress) throw new Error(`${label} is too long.`);
  return address;
}

export function loopbackHost(host: string): boolean {
  return (
    host === 'localhost' ||
    host.endsWith('.localhost') ||
    host === '[::1]' ||
    /^127(\.\d{1,3}){3}$/.test(host)
  );
}
