import { onForeground } from '@/platform/foreground';

/** Runs a check now and each time the app comes to the foreground; whether it fails is its own affair. */
export function installReleaseRecovery(check: () => Promise<unknown>): void {
  const run = () => void check().catch(() => {});
  run();
  onForeground(run);
}
