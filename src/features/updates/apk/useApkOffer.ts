/*
 * Connects the update checker to React. The stored offer is shown first, and while the app is
 * active and the installation supports APK updates, the hook looks again every minute. The checker
 * itself fetches at most hourly unless forced, so the minute only sets how soon a due check goes
 * out. `forceCheck` skips that wait and, unlike the timed looks, throws when the check failed.
 */
import { useCallback, useEffect, useState } from 'react';
import { workspaceCacheStore } from '@/data';
import { type AndroidRelease, supportsAndroidApkUpdates } from '@/domain';
import { type AndroidInstallation, vizezNative } from '@/native';
import { useAppActive } from '@/platform/foreground';
import { UPDATE_CHECK_FAILED } from '../applyEasUpdate';
import { createAndroidApkUpdates } from './androidApkUpdates';
import { fetchAndroidRelease } from './fetchAndroidRelease';

const LOOK_EVERY_MS = 60_000;

async function loadController() {
  const installation = await vizezNative.getAndroidInstallation().catch(() => null);
  if (!installation) return null;
  const updates = createAndroidApkUpdates({
    installation,
    store: workspaceCacheStore,
    fetchRelease: fetchAndroidRelease,
  });
  return { installation, updates };
}

/** The release that this installation is offered, kept up to date while the app is in front. */
export function useApkOffer() {
  // State holds on to one promise, so both effects and `forceCheck` share a single controller with
  // its kept release and its hour.
  const [loading] = useState(loadController);
  const [installation, setInstallation] = useState<AndroidInstallation | null>(null);
  /** Undefined until the stored release or a first check has told. */
  const [offer, setOffer] = useState<AndroidRelease | null>();
  const looks = useAppActive() && installation !== null && supportsAndroidApkUpdates(installation);

  useEffect(() => {
    void loading.then(async (controller) => {
      if (!controller) return;
      setInstallation(controller.installation);
      const restored = await controller.updates.restore();
      // A null is not set here, so `restoring` stays true until a check has answered.
      if (restored) setOffer(restored);
    });
  }, [loading]);

  useEffect(() => {
    if (!looks) return undefined;
    const look = async () => setOffer((await (await loading)?.updates.check()) ?? null);
    // The timer first fires after a minute; this call makes a return to the front look at once.
    void look();
    const timer = setInterval(look, LOOK_EVERY_MS);
    return () => clearInterval(timer);
  }, [loading, looks]);

  const forceCheck = useCallback(async () => {
    const controller = await loading;
    if (!controller) throw new Error('Update checking is unavailable in this installation.');
    if (!supportsAndroidApkUpdates(controller.installation)) return null;
    const release = await controller.updates.check({ force: true });
    // Set before the success test, so a failed check still leaves the earlier kept release on
    // offer.
    setOffer(release);
    if (!controller.updates.lastCheckSucceeded()) throw new Error(UPDATE_CHECK_FAILED);
    return release;
  }, [loading]);

  return { installation, offer: offer ?? null, restoring: offer === undefined, forceCheck };
}
