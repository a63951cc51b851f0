import { createContext, use } from 'react';
import type { TranscriptTurn } from '@/presentation';

/** Whether a screen reader reads new words out. It would drown the talk for an owner who hears it. */
export const ReadOut = createContext(false);

/**
 * For a view that ends with the newest turn. While that is still being said it isn't read: each of its
 * words would have a phone read the whole view again.
 */
export function useReadOut(newest: TranscriptTurn | undefined, live = true): 'polite' | undefined {
  return use(ReadOut) && live && !newest?.live ? 'polite' : undefined;
}
