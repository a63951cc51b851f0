import { androidApkUrl, type AndroidRelease } from '@/domain';
import { type DownloadedFile, type DownloadTask, prepareDownload } from '@/platform/downloads';

const STALL_MS = 30_000;

export type ApkTransfer = ReturnType<typeof createAndroidApkTransfer>;

/** Drives one download: holds it while paused, and gives it up when no bytes come. */
export function createAndroidApkTransfer(initiallyPaused: boolean) {
  const abort = new AbortController();
  let paused = initiallyPaused;
  let task: DownloadTask | undefined;
  let pausing: Promise<void> | undefined;
  let stall: ReturnType<typeof setTimeout> | undefined;
  let wake = () => {};
  abort.signal.addEventListener('abort', () => wake());

  function progress() {
    clearTimeout(stall);
    if (!paused && !pausing && task?.isActive()) stall = setTimeout(() => abort.abort(), STALL_MS);
  }

  function setPaused(next: boolean) {
    if (paused === next) return;
    paused = next;
    progress();
    if (!paused) return wake();
    if (pausing || !task?.isActive()) return;
    pausing = task
      .pause()
      // A download that can't be held would compete with the call.
      .catch(() => void (task?.isActive() && abort.abort()))
      .finally(() => (pausing = undefined));
  }

  async function download(driven: DownloadTask): Promise<void> {
    task = driven;
    try {
      for (let run = driven.start, whole = false; !whole; run = driven.resume) {
        await pausing;
        while (paused && !abort.signal.aborted)
          await new Promise<void>((resolve) => (wake = resolve));
        if (abort.signal.aborted) throw new Error('The download was cancelled.');
        const running = run();
        progress();
        whole = await running;
        clearTimeout(stall);
      }
    } finally {
      clearTimeout(stall);
      task = undefined;
    }
  }

  return { abort, setPaused, progress, download };
}

/** The release's APK, given only when its size and hash are the published ones. A failure leaves no file. */
export async function transferApk(
  release: AndroidRelease,
  transfer: ApkTransfer,
  onProgress: (bytesWritten: number) => void,
): Promise<DownloadedFile> {
  const { signal } = transfer.abort;
  const { task, file } = prepareDownload({
    url: androidApkUrl(release),
    folder: 'zerozozadir-updates',
    name: `Zandle-${release.versionCode}.apk`,
    signal,
    onProgress: (bytesWritten) => {
      transfer.progress();
      onProgress(bytesWritten);
    },
  });
  try {
    await transfer.download(task);
    const intact = file.size() === release.apkBytes && (await file.sha256()) === release.apkSha256;
    if (!intact || signal.aborted) throw new Error('The download is not the published file.');
    return file;
  } catch (failure) {
    try {
      file.delete();
    } catch {
      // None was written, or the next download deletes it.
    }
    throw failure;
  } finally {
    task.release();
  }
}
