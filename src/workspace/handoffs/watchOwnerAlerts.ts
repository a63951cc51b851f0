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

/** The alert that was tried last. It outlives a watch, as the alert does. */
let tried: { id: string; since: number } | undefined;

/**
 * Opens tapped alerts, one for each check. One that fails stays with the phone. Gives its stop.
 * `open` may have to wait, and asks then whether the alert is still to be opened.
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
    const alert = isReady() ? await source.getPendingOwnerAlert() : null;
    if (!alert || !isReady()) return;
    if (tried?.id !== alert.id) tried = { id: alert.id, since: Date.now() };
    const isLate = Date.now() - tried.since > PATIENCE_MS;
    const target = isLate ? null : ownerAlertTarget(alert.url);
    if (target) await open(target, isReady);
    if (isReady()) await source.acknowledgeOwnerAlert(alert.id);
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
