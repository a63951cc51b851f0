import { overTheAir } from '@/platform/overTheAir';
import { noCallOnDevice } from './callSafety';

export const UPDATE_CHECK_FAILED = 'Could not check for updates. Reconnect and try again.';

/** Takes an over-the-air update: at once, or during a call at the next launch. Null after a reload. */
export async function applyEasUpdate(): Promise<'none' | 'next-launch' | null> {
  if (!overTheAir.isEnabled()) return 'none';
  try {
    if (!(await overTheAir.check()).isAvailable || !(await overTheAir.fetch()).isNew) return 'none';
  } catch (cause) {
    throw new Error(UPDATE_CHECK_FAILED, { cause });
  }
  if (!(await noCallOnDevice())) return 'next-launch';
  await overTheAir.reload();
  return null;
}
