import { ownerAlertTarget, type OwnerAlertTarget } from '@/domain';
import type { PendingOwnerAlert } from '@/native';

export type OwnerAlertSource = {
  getPendingOwnerAlert(): Promise<PendingOwnerAlert | null>;
  acknowledgeOwnerAlert(id: string): Promise<void>;
  /** The app can show what an alert points to. */
  isReady(): boolean;
  onOwnerAlertOpen(check: () => void): { remove(): void };
};

/** For how long after the first try an alert may still open: then its owner has turned to other things. */
const PATIENCE_MS = 60_000;

/** The alert that is being opened, or couldn't be yet. It outlives a watch, but no restart. */
let latest: { alert: PendingOwnerAlert; since: number } | undefined;

/**
 * Opens tapped alerts, one for each check. One that fails is tried again, unless another has been
 * tapped since. Gives its stop. `open` may have to wait, and asks then whether the alert is still to
 * be opened.
 */
export function watchOwnerAlerts(
  source: OwnerAlertSource,
  open: (target: OwnerAlertTarget, isWanted: () => boolean) => Promise<void>,
): () => void {
  let alive = true;
  let draining = false;
  let wanted = false;
  const isReady = () => alive && source.isReady();

  async function consume(): Promise<void> {
    if (!isReady()) return;
    const tapped = await source.getPendingOwnerAlert();
    if (tapped && tapped.id !== latest?.alert.id) latest = { alert: tapped, since: Date.now() };
    if (!latest || !isReady()) return;
    const isLate = Date.now() - latest.since > PATIENCE_MS;
    const target = isLate ? null : ownerAlertTarget(latest.alert.url);
    try {
      if (target) await open(target, isReady);
      if (isReady()) latest = undefined;
    } finally {
      // Also of one that failed: the phone would go on giving it before those tapped later.
      if (tapped && isReady()) await source.acknowledgeOwnerAlert(tapped.id);
    }
  }

  async function check(): Promise<void> {
    wanted = true;
    if (draining) return;
    draining = true;
    while (wanted) {
      wanted = false;
      await consume().catch(() => {});
    }
    draining = false;
  }

  const subscription = source.onOwnerAlertOpen(() => void check());
  void check();
  return () => {
    alive = false;
    subscription.remove();
  };
}
