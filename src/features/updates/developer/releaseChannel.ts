/*
 * Names the update channels an installation can follow and keeps the chosen one in secure storage,
 * beside the override handed to the updater. These are two separate records: writing one leaves
 * the other as it was, so a switch has to write both and the restore clears both. A stored value
 * is checked when read, and anything that is no channel name reads as main.
 */
import { appVariant } from '@/platform/appIdentity';
import { buildSettings } from '@/platform/buildSettings';
import { overTheAir } from '@/platform/overTheAir';
import { secureStorage } from '@/platform/secureStorage';

export const releaseSelectionKey = 'vizez-release-preview-v1';
export const runningChannel = 'main';

/**
 * Admits `main` and `preview-pr-7`, but not `preview-pr-0` or `preview-pr-07`, so each pull
 * request has one spelling.
 */
export const isChannel = (value: unknown): value is string =>
  typeof value === 'string' && /^(?:main|preview-pr-[1-9][0-9]*)$/.test(value);

export const isPullRequestNumber = (text: unknown): text is string =>
  typeof text === 'string' && /^[1-9][0-9]*$/.test(text);

/**
 * The digits stay text but must also fit a safe integer: 9007199254740993 matches the pattern,
 * lies above 2^53 − 1 and so gives null.
 */
export function releasePreviewChannel(text: string): string | null {
  return isPullRequestNumber(text) && Number.isSafeInteger(Number(text))
    ? `preview-pr-${text}`
    : null;
}

/** Why this installation can't open a preview, or null when it can. */
export function releasePreviewUnavailable(): string | null {
  if (appVariant === 'development') {
    return 'Open the PR’s development-client link in Zandle Dev to load its published update. Use the dev launcher to choose another update or return to main.';
  }
  return overTheAir.isEnabled()
    ? null
    : 'Install a release build with over-the-air updates enabled to open a PR preview.';
}

export async function selectedChannel(): Promise<string> {
  const stored = await secureStorage.getItemAsync(releaseSelectionKey);
  return isChannel(stored) ? stored : runningChannel;
}

export const storeSelection = (channel: string) =>
  secureStorage.setItemAsync(releaseSelectionKey, channel);

/**
 * Main goes to the updater as null, not by its name.
 */
export const askChannel = (channel: string) =>
  overTheAir.overrideChannel(channel === 'main' ? null : channel);

export async function releasePreviewInfo() {
  // A commit is reported only as 40 hex digits; an absent or shortened one becomes null.
  const { sourceCommit = '' } = buildSettings;
  return {
    runningChannel,
    selectedChannel: releasePreviewUnavailable() ? runningChannel : await selectedChannel(),
    sourceSha: /^[0-9a-f]{40}$/i.test(sourceCommit) ? sourceCommit : null,
  };
}

export async function restoreNativeUpdateChannel(): Promise<void> {
  // Both start together, and a failure of either rejects although the other may still take effect.
  await Promise.all([askChannel('main'), secureStorage.deleteItemAsync(releaseSelectionKey)]);
}
