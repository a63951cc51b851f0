import { connectionLost, failureStatus } from '@/api';
import { SettingWriteFailure } from '@/data';
import { SettingReviewRequired } from '@/domain';
import { openAppSettings } from '@/platform/links';
import { ContactsAccessFailure } from '@/workspace';

export type SettingSave = () => unknown;

export type SettingSaveOptions = {
  /** The same save may simply be sent again after a passing failure. */
  retry?: 'idempotent';
  /** In place of the queue's own text. */
  failure?: string;
  /** Names one edit, so that saving it again takes up its failed save where that stopped. */
  submission?: object;
  /** It saves words that were typed: that it failed is told whichever account is shown by then. */
  typed?: true;
  /** False once a newer edit has replaced this one. */
  isCurrent?: () => boolean;
  onSaving?: () => void;
  onSaved?: () => void;
  onFailed?: (error: unknown) => void;
  onSettled?: () => void;
  onNoticeDismiss?: () => void;
};

/** The connection failed, not the service. */
export const wasLost = (error: unknown): error is SettingWriteFailure =>
  error instanceof SettingWriteFailure && connectionLost(error.cause);

/** The service would refuse the same again. After a session that ran out it wouldn't. */
export function wasRefused(error: unknown): boolean {
  const cause = error instanceof SettingWriteFailure ? error.cause : error;
  const status = failureStatus(cause);
  return status !== undefined && status !== 401 && !isPassing(cause);
}

/** Of a write that the connection lost, the answer alone may be missing: that is found out at once. */
export async function saveUntilHeard(save: SettingSave, isWanted: () => boolean): Promise<void> {
  try {
    await save();
  } catch (error) {
    if (!wasLost(error) || !isWanted()) throw error;
    await error.retry();
  }
}

export function settingSaveRetry(
  error: unknown,
  save: SettingSave,
  options: SettingSaveOptions = {},
): SettingSave | undefined {
  if (error instanceof ContactsAccessFailure) return undefined;
  if (error instanceof SettingWriteFailure) return error.retry;
  return options.retry === 'idempotent' && isPassing(error) ? save : undefined;
}

function isPassing(error: unknown): boolean {
  const status = failureStatus(error) ?? 0;
  if (status === 408 || status === 429 || status >= 500) return true;
  return connectionLost(error) || (error instanceof Error && error.name === 'AbortError');
}

export function settingSaveMessage(error: unknown, text: string): string {
  return error instanceof SettingReviewRequired ? `${text} ${error.message}` : text;
}

/** What the owner can do about a failure that trying again won't mend. */
export function settingSaveFix(error: unknown) {
  if (!(error instanceof ContactsAccessFailure) || error.permission === 'unavailable') return;
  return { label: 'Open Settings', onPress: () => void openAppSettings().catch(() => {}) };
}
