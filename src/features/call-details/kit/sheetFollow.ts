import { createContext, useContext } from 'react';
import type { View } from 'react-native';

export type SheetFollow = {
  /** Scrolls an element into view, unless the reader has taken over by dragging. */
  reveal(element: View | null): void;
  /** Follows again after a drag. */
  resume(): void;
  /** Keeps a field clear of a keyboard of that height, drag or no drag. */
  revealField(field: View | null, keyboardHeight: number): void;
};

export const SheetFollowContext = createContext<SheetFollow | undefined>(undefined);

/** There is none outside the call details. */
export const useSheetFollow = () => useContext(SheetFollowContext);
