/*
 * Runs one APK download at a time for a component and gives the state to show. `download` puts its
 * transfer in a ref, and a pause, a cancel or a change of release reaches the transfer through
 * that ref. A transfer may change the state only while the ref still points to it, so one that was
 * left behind can't overwrite its successor.
 */
import { useEffect, useRef, useState } from 'react';
import type { AndroidRelease } from '@/domain';
import type { DownloadedFile } from '@/platform/downloads';
import { type ApkTransfer, createAndroidApkTransfer, transferApk } from './apkTransfer';

export type ApkDownloadState =
  | { status: 'idle' }
  | { status: 'downloading'; written: number; total: number }
  | { status: 'ready'; file: DownloadedFile; message?: string; error?: string }
  | { status: 'failed'; message: string };

export type ApkDownload = ReturnType<typeof useAndroidApkDownload>;

const idle: ApkDownloadState = { status: 'idle' };
/**
 * Abort reason that tells a cancel, which returns to idle, from a stall, which shows as a failure.
 */
const cancelledByOwner = Symbol('cancelled');

export function useAndroidApkDownload(release: AndroidRelease | null, paused: boolean) {
  const hash = release?.apkSha256;
  const [held, hold] = useState<{ hash?: string; state: ApkDownloadState }>({ state: idle });
  const running = useRef<ApkTransfer | null>(null);
  // State held for another hash reads as idle, so a new release never shows the progress or file
  // of the old one.
  const state = held.hash === hash ? held.state : idle;
  const show = (next: ApkDownloadState) => hold({ hash, state: next });

  useEffect(() => running.current?.setPaused(paused), [paused]);
  useEffect(() => {
    if (!hash) return undefined;
    // Runs on unmount and when the hash changes. Clearing the ref drops the aborted transfer's
    // outcome and lets a new download begin at once.
    return () => {
      running.current?.abort.abort();
      running.current = null;
    };
  }, [hash]);

  async function download() {
    if (!release || running.current) return;
    // Takes the present `paused`, because the effect above passes on only later changes.
    const transfer = createAndroidApkTransfer(paused);
    running.current = transfer;
    const showProgress = (written: number) => {
      if (running.current === transfer)
        show({ status: 'downloading', written, total: release.apkBytes });
    };
    showProgress(0);
    const outcome = await transferApk(release, transfer, showProgress).then<
      ApkDownloadState,
      ApkDownloadState
    >(
      (file) => ({ status: 'ready', file }),
      () =>
        transfer.abort.signal.reason === cancelledByOwner
          ? idle
          : {
              status: 'failed',
              message:
                'Could not download the update. Check your connection and free storage, then try again.',
            },
    );
    if (running.current !== transfer) return;
    running.current = null;
    show(outcome);
  }

  async function save() {
    if (state.status !== 'ready') return;
    const { file } = state;
    // Saving can outlast the release on show, so the words are added only if the held state still
    // has this hash.
    const tell = (words: { message: string } | { error: string }) =>
      hold((now) =>
        now.hash === hash ? { hash, state: { status: 'ready', file, ...words } } : now,
      );
    try {
      if (await file.copyToPickedFolder())
        tell({ message: `Saved ${file.name}. Open it in your Files app to install the update.` });
    } catch {
      tell({ error: 'Could not save the APK. Choose a writable folder and try again.' });
    }
  }

  return { state, download, save, cancel: () => running.current?.abort.abort(cancelledByOwner) };
}
