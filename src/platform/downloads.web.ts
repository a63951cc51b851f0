/*
 * Downloads into an array of chunks by fetch, while the simulated phone lists the names of
 * downloads and saved files. start and resume are the same read loop, which shares its reader and
 * chunks across pauses; size and hash are taken from those chunks.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, concatBytes } from '@noble/hashes/utils.js';
import type * as Phone from './downloads';
import { simulatedPhone } from './simulated/phone';

export type { DownloadedFile, DownloadTask } from './downloads';

/** The sandbox is the web host too. */
export const webHostAddress: typeof Phone.webHostAddress = (url) =>
  location.origin + new URL(url).pathname;

/** The file lies in memory. A paused task stops reading. */
export const prepareDownload: typeof Phone.prepareDownload = ({
  url,
  name,
  signal,
  onProgress,
}) => {
  const chunks: Uint8Array[] = [];
  const size = () => chunks.reduce((sum, { length }) => sum + length, 0);
  let reader: ReadableStreamDefaultReader<Uint8Array> | undefined;
  let active = false;

  async function read(): Promise<boolean> {
    active = true;
    // Opened once, so that a resumed task goes on from where it stopped. The signal also ends the
    // reading of the body.
    reader ??= await open(webHostAddress(url), signal);
    // A pause takes effect between reads: the chunk being waited for is still stored and reported,
    // then the loop gives false.
    while (active) {
      const { done, value } = await reader.read();
      if (done) return true;
      chunks.push(value);
      // Reports the total so far: chunks of 3 and 5 bytes give 3, then 8.
      onProgress(size());
    }
    return false;
  }
  const forget = () => {
    simulatedPhone.downloads = simulatedPhone.downloads.filter((other) => other !== name);
  };
  // Dropped before it is added, so that a repeated download is listed once.
  forget();
  simulatedPhone.downloads.push(name);

  return {
    task: {
      isActive: () => active,
      start: read,
      resume: read,
      pause: async () => void (active = false),
      release: () => {},
    },
    file: {
      name,
      size,
      sha256: async () => bytesToHex(sha256(concatBytes(...chunks))),
      delete: forget,
      async copyToPickedFolder() {
        simulatedPhone.attempt('pickFolder');
        // Only the name is recorded; no bytes are copied.
        if (simulatedPhone.picksFolder) simulatedPhone.savedFiles.push(name);
        return simulatedPhone.picksFolder;
      },
    },
  };
};

async function open(address: string, signal: AbortSignal) {
  const { ok, body } = await fetch(address, { signal });
  // fetch also resolves for an error status such as 404, so that is turned into a failure here.
  if (!ok || !body) throw new Error('The download was refused.');
  return body.getReader();
}
