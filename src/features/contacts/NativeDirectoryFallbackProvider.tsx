import type { ReactNode } from 'react';

/** Will tell the screens of a section whether its native contacts list has given up. */
export function NativeDirectoryFallbackProvider({ children }: { children: ReactNode }) {
  return children;
}
