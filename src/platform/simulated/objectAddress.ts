import { httpFetch } from '../http';

/**
 * A browser's picture and sound elements send no headers. So the file is fetched whole and given an
 * address in the page, which holds until the signal aborts.
 */
export async function objectAddress(
  url: string,
  headers: Record<string, string> | undefined,
  signal: AbortSignal,
): Promise<string> {
  const response = await httpFetch(url, { headers, signal });
  if (!response.ok) throw new Error(`The file was refused with status ${response.status}.`);
  const blob = await response.blob();
  signal.throwIfAborted();
  const address = URL.createObjectURL(blob);
  signal.addEventListener('abort', () => URL.revokeObjectURL(address));
  return address;
}
