import type { ReactNode } from 'react';

/** Stands around each text field of a form. Android's fields need no frame of their own. */
export function TextFieldFrame({ children }: { children: ReactNode; radius?: number }) {
  return children;
}
