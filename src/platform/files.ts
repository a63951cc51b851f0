import { Asset } from 'expo-asset';
import { File, Paths } from 'expo-file-system';
import { startActivityAsync } from 'expo-intent-launcher';

export type PickedFile = {
  name: string;
  /** In bytes. The picker may keep size and type to itself. */
  size?: number;
  type?: string;
  readBase64(): Promise<string>;
};

const GRANT_READ_URI_PERMISSION = 1;

/** The system's picker, for files of any type. Nothing when the owner picks none. */
export async function pickFile(): Promise<PickedFile | null> {
  const { result: file } = await File.pickFileAsync({ mimeTypes: '*/*' });
  if (!file) return null;
  return {
    name: file.name,
    size: file.size ?? undefined,
    type: file.type || undefined,
    readBase64: () => file.base64(),
  };
}

/**
 * Writes a file into the cache and shows it in the app that reads its type, until the owner comes
 * back. False where there is none; the file is then gone again.
 */
export async function previewFile({
  name,
  type,
  base64,
}: {
  name: string;
  type: string;
  base64: string;
}): Promise<boolean> {
  const file = new File(Paths.cache, name);
  file.create({ overwrite: true });
  try {
    file.write(base64, { encoding: 'base64' });
    await startActivityAsync('android.intent.action.VIEW', {
      data: file.contentUri,
      type,
      flags: GRANT_READ_URI_PERMISSION,
    });
    return true;
  } catch (error) {
    file.delete();
    if (/No Activity found|ActivityNotFound/.test(String(error))) return false;
    throw error;
  }
}

/** Deletes what `previewFile` left in the cache under names that begin so. */
export function deleteCachedFiles(prefix: string): void {
  for (const entry of Paths.cache.list()) if (entry.name.startsWith(prefix)) entry.delete();
}

/** A file that came with the app, named by its `require`, as base64. It needs no network. */
export async function readPackagedFile(asset: number): Promise<string> {
  const { localUri, uri } = await Asset.fromModule(asset).downloadAsync();
  return new File(localUri ?? uri).base64();
}

/** To be called while there is a network, for a browser's sake. An installed app carries its files. */
export function preparePackagedFiles(_assets: readonly number[]): void {}
