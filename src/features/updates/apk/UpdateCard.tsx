/*
 * Draws the card for a newer Android release and the steps to get it: download, progress, saving,
 * and what went wrong. The download itself is kept by the caller, and the card only reads its
 * state and calls its functions. ReleaseActions picks what to show from the status. Without an
 * offer, only the title is drawn.
 */
import type { AndroidRelease } from '@/domain';
import { Button, T, useTokens, WavyProgressBar } from '@/ui';
import { BlockingLayer } from '../BlockingLayer';
import type { ApkDownload, ApkDownloadState } from './useAndroidApkDownload';

const MEGABYTE = 1_048_576;

type Props = { offer: AndroidRelease | null; download: ApkDownload; onDefer: () => void };
/**
 * Narrows the download state to the variant with one status, so that each part takes only the
 * fields which exist in it.
 */
type In<Status> = Extract<ApkDownloadState, { status: Status }>;

/** Stands before the app until the newer release is installed. Only a failure opens a way past it. */
export function UpdateCard({ offer, download, onDefer }: Props) {
  const { material, radius, space } = useTokens();
  const title = offer ? 'Update Zandle' : 'Checking for updates…';
  return (
    <BlockingLayer
      label={title}
      ground="rgba(0,0,0,0.4)"
      column={{
        padding: space.xxl,
        borderRadius: radius.sheet,
        backgroundColor: material.surfaceContainerHigh,
      }}
    >
      <T variant="headlineSmall" role="heading">
        {title}
      </T>
      {offer && (
        <>
          <ReleaseDetails release={offer} />
          <ReleaseActions download={download} onDefer={onDefer} />
        </>
      )}
    </BlockingLayer>
  );
}

function ReleaseDetails({ release: { versionName, versionCode } }: { release: AndroidRelease }) {
  return (
    <>
      <T variant="bodyMedium">
        Zandle downloads the update here. Save the APK to a folder, then open it in Files to install
        it. Your account and saved data stay in place.
      </T>
      <T
        variant="bodySmall"
        color="labelSecondary"
      >{`Version ${versionName} · Build ${versionCode}`}</T>
    </>
  );
}

function ReleaseActions({
  download: { state, download, save, cancel },
  onDefer,
}: Omit<Props, 'offer'>) {
  // Handled first: while the download runs, cancelling is the only button.
  if (state.status === 'downloading') return <DownloadProgress {...state} onCancel={cancel} />;
  const failed = state.status === 'failed';
  // Either a failed download or an error kept beside a finished one. Otherwise this is falsy, and
  // both the alert and the way past the card stay out. After an error in "ready" the save button
  // remains, so saving can be tried again without another download.
  const problem = failed ? state.message : state.status === 'ready' && state.error;
  return (
    <>
      {state.status === 'ready' ? (
        <DownloadReady {...state} onSave={save} />
      ) : (
        <Button fill label={failed ? 'Try again' : 'Download update'} onPress={download} />
      )}
      {problem && (
        <>
          <T variant="bodyMedium" color="destructive" role="alert">
            {problem}
          </T>
          <Button fill secondary label="Continue for now" onPress={onDefer} />
        </>
      )}
    </>
  );
}

function DownloadProgress({
  written,
  total,
  onCancel,
}: In<'downloading'> & { onCancel: () => void }) {
  // The total is rounded up and the progress to the nearest: of 10,900,000 bytes, 5,450,000 read
  // as "5 of 11 MB". The cap below keeps the count from passing the total if more is written than
  // expected.
  const all = Math.ceil(total / MEGABYTE);
  return (
    <>
      <WavyProgressBar progress={written / total} />
      <T
        variant="bodyMedium"
        tabular
        aria-live="polite"
      >{`Downloading… ${Math.min(all, Math.round(written / MEGABYTE))} of ${all} MB`}</T>
      <Button fill secondary label="Cancel download" onPress={onCancel} />
    </>
  );
}

/**
 * A message in the state replaces the standard words in the same live region, so a screen reader
 * tells of the change.
 */
function DownloadReady({ message, onSave }: In<'ready'> & { onSave: () => void }) {
  return (
    <>
      <T variant="titleSmall" aria-live="polite">
        {message ?? 'Download complete. Save the APK and open it in Files to install the update.'}
      </T>
      <T variant="bodyMedium" color="labelSecondary">
        Choose a folder such as Zandle, then open the saved APK in Files and choose Install. If
        Android asks, allow Files to install apps.
      </T>
      <Button fill label="Save APK to install" onPress={onSave} />
    </>
  );
}
