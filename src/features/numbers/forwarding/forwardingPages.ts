import { router } from 'expo-router';
import type { ForwardAccount } from './setup/forwardAccount';

/** Which number forwards into which line. Without a line, the setup chooses one. */
export type ForwardParams = { number: string; lineId?: string; account?: ForwardAccount };

export const openForwardSetup = (params: ForwardParams) =>
  router.push({ pathname: '/redirect-setup', params });

export const openForwardOff = (params: ForwardParams) =>
  router.push({ pathname: '/forward-off', params });

/** A page that a link opened has none beneath it to go back to. */
export function leavePages(count: number): void {
  if (router.canDismiss()) router.dismiss(count);
  else router.replace('/');
}
