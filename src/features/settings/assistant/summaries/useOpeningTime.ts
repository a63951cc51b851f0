import { useState } from 'react';

/** When the screen first showed. A status that ends later keeps its words until the next visit. */
export function useOpeningTime(): number {
  return useState(Date.now)[0];
}
