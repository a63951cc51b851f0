/*
 * Picks, previews and reads files by a browser's means: a file input, a download link and fetch.
 * Picking and previewing report to the simulated phone first. Packaged files are kept as promises
 * by asset, so a read after preparation shares the earlier fetch.
 */
import { Asset } from 'expo-asset';
import type * as Phone from './files';
import { simulatedPhone } from './simulated/phone';

export type { PickedFile } from './files';

export const pickFile: typeof Phone.pickFile = async () => {
  simulatedPhone.attempt('pickFile');
  const input = Object.assign(document.createElement('input'), { type: 'file' });
  await new Promise((closed) => {
    // Either event ends the wait. After a cancel there is no file, and the answer is null.
    input.onchange = input.oncancel = closed;
    input.click();
  });
  const file = input.files?.[0];
  if (!file) return null;
  const { name, size, type } = file;
  return { name, size, type: type || undefined, readBase64: () => base64Of(file) };
};

/** A browser shows a file by downloading it. */
export const previewFile: typeof Phone.previewFile = async ({ name, type, base64 }) => {
  simulatedPhone.attempt('previewFile');
  if (type === 'application/pdf' && !simulatedPhone.pdfReader) return false;
  simulatedPhone.previewed.push(name);
  // Where there is no document, the preview is only recorded.
  if (typeof document !== 'undefined') {
    const href = `data:${type};base64,${base64}`;
    Object.assign(document.createElement('a'), { href, download: name }).click();
  }
  return true;
};

/** A download is out of the page's reach. */
export const deleteCachedFiles: typeof Phone.deleteCachedFiles = (prefix) => {
  simulatedPhone.previewed = simulatedPhone.previewed.filter((name) => !name.startsWith(prefix));
};

const packaged = new Map<number, Promise<string>>();

export const readPackagedFile: typeof Phone.readPackagedFile = (asset) => {
  const reading = packaged.get(asset) ?? fetchPackaged(asset);
  packaged.set(asset, reading);
  // A failed read is forgotten, so the next call fetches again, while callers of this one still
  // get the rejection.
  reading.catch(() => packaged.delete(asset));
  return reading;
};

export const preparePackagedFiles: typeof Phone.preparePackagedFiles = (assets) =>
  assets.forEach((asset) => void readPackagedFile(asset));

async function fetchPackaged(asset: number): Promise<string> {
  const response = await fetch(Asset.fromModule(asset).uri);
  // fetch also resolves for answers such as 404, whose body must not pass for the file.
  if (!response.ok) throw new Error('A file of the app is missing.');
  return base64Of(await response.blob());
}

async function base64Of(blob: Blob): Promise<string> {
  const bytes = new Uint8Array(await blob.arrayBuffer());
  // btoa takes only characters up to code 255, so each byte becomes one character.
  return btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''));
}
