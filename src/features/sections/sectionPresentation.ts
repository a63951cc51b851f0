import type { HydrationState } from '@/data';

/** "shared" is the frame that Contacts and the Assistant page have in common. */
export type WorkspacePresentation = 'loading' | 'content' | 'shared';

type Phone = { account?: object; hydrationState: HydrationState };

/** Only Home has a body of its own, which waits until the device has said what it has saved. */
export function nativeWorkspacePresentation(phone: Phone, surface?: 'home'): WorkspacePresentation {
  if (surface !== 'home' || !phone.account) return 'shared';
  return phone.hydrationState === 'loading' ? 'loading' : 'content';
}
