import { createContext, use } from 'react';

/** Whether a screen reader reads new words out. It would drown the talk for an owner who hears it. */
export const ReadOut = createContext(false);

export function useReadOut(live = true): 'polite' | undefined {
  return use(ReadOut) && live ? 'polite' : undefined;
}
