import type { ReactNode } from 'react';

/** Stands around each text field of a form. Android's fields need no frame, so no screen places it. */
export function TextFieldFrame({ children }: { children: ReactNode; radius?: number }) {
  return children;
}
