import type { ReactNode } from 'react';

/** Will stand before the app while the service needs a newer one. */
export function ChannelUpdateGate({ children }: { children: ReactNode }) {
  return children;
}
