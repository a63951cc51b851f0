import { createContext } from 'react';
import { type AndroidRelease, supportsAndroidApkUpdates } from '@/domain';
import type { AndroidInstallation } from '@/native';

export type AndroidUpdates = {
  installation: AndroidInstallation | null;
  /** Over-the-air updates are on. */
  easUpdates: boolean;
  callSafe: boolean;
  checkNow(): Promise<AndroidRelease | 'next-launch' | null>;
  /** Brings the card back, also for a release that was put off. */
  showApkUpdate(): Promise<AndroidRelease | null>;
};

export const AndroidUpdateContext = createContext<AndroidUpdates | null>(null);

/** Takes the word of the signed-in app that one of its calls goes on. Null where nothing waits for it. */
export const CallGuardContext = createContext<((live: boolean) => void) | null>(null);

type Abilities = Pick<AndroidUpdates, 'installation' | 'easUpdates'> | null;

export const directDownload = (updates: Abilities): boolean =>
  updates?.installation != null && supportsAndroidApkUpdates(updates.installation);

export const checksUpdates = (updates: Abilities): boolean =>
  updates?.easUpdates === true || directDownload(updates);
