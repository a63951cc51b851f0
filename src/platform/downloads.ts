import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex } from '@noble/hashes/utils.js';
import { Directory, File, FileMode, Paths } from 'expo-file-system';
import { pause } from './pause';

export type DownloadRequest = {
  url: string;
  /** In the cache. A file of that name that lies there already is deleted. */
  folder: string;
  name: string;
  signal: AbortSignal;
  onProgress(bytesWritten: number): void;
};

export type DownloadTask = {
  isActive(): boolean;
  /** Both give true once the file is whole, and false when they were paused before. */
  start(): Promise<boolean>;
  resume(): Promise<boolean>;
  pause(): Promise<void>;
  release(): void;
};

export type DownloadedFile = {
  name: string;
  /** 0 when there is none. */
  size(): number;
  sha256(): Promise<string>;
  delete(): void;
  /** Replaces a file of its name there. False when the owner picks no folder. */
  copyToPickedFolder(): Promise<boolean>;
};

const CHUNK_BYTES = 64 * 1024;

/** How this device reaches an address on the service's web host. */
export const webHostAddress = (url: string): string => url;

export function prepareDownload({ url, folder, name, signal, onProgress }: DownloadRequest): {
  task: DownloadTask;
  file: DownloadedFile;
} {
  const directory = new Directory(Paths.cache, folder);
  directory.create({ intermediates: true, idempotent: true });
  const file = new File(directory, name);
  if (file.exists) file.delete();
  const task = File.createDownloadTask(url, file, {
    signal,
    onProgress: ({ bytesWritten }) => onProgress(bytesWritten),
  });
  return {
    task: {
      isActive: () => task.state === 'active',
      start: async () => (await task.downloadAsync()) !== null,
      resume: async () => (await task.resumeAsync()) !== null,
      pause: () => task.pauseAsync(),
      release: () => task.release(),
    },
    file: {
      name,
      size: () => (file.exists ? file.size : 0),
      sha256: () => hashOf(file, signal),
      delete: () => file.delete(),
      copyToPickedFolder: () => copyToPickedFolder(file),
    },
  };
}

/** The file store has no SHA-256. Between the chunks the screen gets its turn. */
async function hashOf(file: File, signal: AbortSignal): Promise<string> {
  const hash = sha256.create();
  const handle = file.open(FileMode.ReadOnly);
  try {
    for (let left = file.size; left > 0 && !signal.aborted; left -= CHUNK_BYTES) {
      hash.update(handle.readBytes(Math.min(left, CHUNK_BYTES)));
      await pause(0);
    }
  } finally {
    handle.close();
  }
  return bytesToHex(hash.digest());
}

async function copyToPickedFolder(file: File): Promise<boolean> {
  try {
    await file.copy(await Directory.pickDirectoryAsync(), { overwrite: true });
    return true;
  } catch (failure) {
    if ((failure as { code?: string }).code === 'ERR_PICKER_CANCELLED') return false;
    throw failure;
  }
}
