/*
 * Points the updater at another channel, fetches its release, records the selection and reloads
 * the app. The device is checked for a call before the fetch and again after it, because one can
 * begin during the download. A flag shared by the whole module keeps two switches from mixing
 * their writes to the updater and to storage.
 */
import { isAppActive } from '@/platform/foreground';
import { overTheAir } from '@/platform/overTheAir';
import { noCallOnDevice } from '../callSafety';
import {
  askChannel,
  isChannel,
  releasePreviewUnavailable,
  runningChannel,
  selectedChannel,
  storeSelection,
} from './releaseChannel';

let switching = false;

const isIdle = async () => (await noCallOnDevice()) && isAppActive();

/** Moves the app to a channel's release. Gives, or fails with, a sentence for the developer. */
export async function switchReleasePreview(channel: unknown): Promise<string> {
  const unavailable = releasePreviewUnavailable();
  if (unavailable) throw new Error(unavailable);
  if (!isChannel(channel)) throw new Error('This preview link is invalid.');
  if (switching) throw new Error('A release switch is already in progress.');
  // No await lies between the test above and this line, so two calls can't both get past it.
  switching = true;
  try {
    if (!(await isIdle()))
      throw new Error('End your current call and keep Zandle open before switching releases.');
    if (!(await select(channel)))
      return channel === 'main' ? 'You are running main.' : 'This preview is already open.';
    // The new channel is already selected here, so a call that began meanwhile costs only the
    // reload; the sentence is returned, not thrown.
    if (!(await isIdle()))
      return 'The release is downloaded. End your call, then close and reopen Zandle to apply it.';
    await overTheAir.reload();
    return 'The release is ready. Close and reopen Zandle if it has not restarted.';
  } finally {
    switching = false;
  }
}

/** Whether a release was fetched. The way back to main stands even when it fails; no other does. */
async function select(channel: string): Promise<boolean> {
  // Read before the override changes: a failed switch from preview 7 to 8 puts the updater back on
  // 7.
  const fallback = channel === 'main' ? channel : await selectedChannel();
  await askChannel(channel);
  try {
    // Main is stored before the fetch so that it stays selected if the fetch fails; a preview is
    // stored only afterwards.
    if (channel === 'main') await storeSelection(channel);
    const fetched = await fetchRelease(channel);
    await storeSelection(channel);
    return fetched;
  } catch (failure) {
    await askChannel(fallback);
    throw failure;
  }
}

async function fetchRelease(channel: string): Promise<boolean> {
  const toMain = channel === 'main';
  const { isAvailable, isRollBackToEmbedded } = await overTheAir.check();
  // A rollback to the embedded release counts as a release for main and as a failure for a
  // preview.
  if (isRollBackToEmbedded && !toMain)
    throw new Error('This PR preview is unavailable. Its update was rolled back.');
  if (!isAvailable && !isRollBackToEmbedded) {
    if (channel === runningChannel) return false;
    throw new Error(
      toMain
        ? 'The preview override is cleared. No compatible main update is available. Install the current main native build to return to main.'
        : 'No compatible update is available for this PR. Install its native preview build, then open this link again.',
    );
  }
  const fetched = await overTheAir.fetch();
  // The check may announce a release that the fetch doesn't deliver, so its result is tested by
  // the same rule.
  if (fetched.isNew || (fetched.isRollBackToEmbedded && toMain)) return true;
  throw new Error('The release could not be downloaded. Reconnect and try again.');
}
