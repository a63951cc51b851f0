/*
 * Keeps the newest known Android release in memory and in a key-value store, and decides when to
 * ask for a newer one. A check restores the stored release first, so that the fetch can be told
 * what is already held. `restore` and `check` both pass the kept release through
 * `requiredAndroidRelease`, so a release can be kept without being offered.
 */
import {
  type AndroidRelease,
  requiredAndroidRelease,
  retainAndroidRelease,
  supportsAndroidApkUpdates,
} from '@/domain';
import type { AndroidInstallation } from '@/native';
import type { KeyValueStorage } from '@/platform/keyValueStorage';

const RELEASE_KEY = 'vizez.android-apk-updates.v1';
const CHECK_EVERY_MS = 3_600_000;

type Means = {
  installation: AndroidInstallation;
  store: Pick<KeyValueStorage, 'getItem' | 'setItem'>;
  fetchRelease(kept: AndroidRelease | null): Promise<AndroidRelease | null>;
  now?: () => number;
};

/** Knows the newest release. `restore` and `check` give the one to offer, and never fail. */
export function createAndroidApkUpdates({
  installation,
  store,
  fetchRelease,
  now = () => Date.now(),
}: Means) {
  const supported = supportsAndroidApkUpdates(installation);
  let kept: AndroidRelease | null = null;
  let restoring: Promise<void> | undefined;
  let checking: Promise<void> | undefined;
  // Makes the first check due whatever the clock reads.
  let checkedAt = -Infinity;
  let succeeded = false;

  async function readStored() {
    kept = retainAndroidRelease(kept, JSON.parse((await store.getItem(RELEASE_KEY)) ?? 'null'));
  }

  async function restore() {
    // The promise is kept after it settles, so the store is read once however often this is
    // called.
    if (supported) await (restoring ??= readStored().catch(() => {}));
    return requiredAndroidRelease(installation, kept);
  }

  async function refresh() {
    await restore();
    try {
      const published = await fetchRelease(kept);
      if (published) {
        kept = retainAndroidRelease(kept, published);
        // A failed write is ignored: the release stays in memory and the check still counts as a
        // success.
        await store.setItem(RELEASE_KEY, JSON.stringify(kept)).catch(() => {});
      }
      succeeded = true;
    } catch {
      succeeded = false;
    }
    checking = undefined;
  }

  async function check({ force = false } = {}) {
    if (supported && !checking && (force || now() - checkedAt >= CHECK_EVERY_MS)) {
      // Set before the fetch, so that a failed check also waits out the hour unless the next is
      // forced.
      checkedAt = now();
      checking = refresh();
    }
    await checking;
    return requiredAndroidRelease(installation, kept);
  }

  return { restore, check, lastCheckSucceeded: () => succeeded };
}
