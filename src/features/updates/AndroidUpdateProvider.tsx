import type { ReactNode } from 'react';

/** Will offer newer versions to installations that get them from the web. */
export function AndroidUpdateProvider({ children }: { children: ReactNode }) {
  return children;
}
