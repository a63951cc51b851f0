import { useState } from 'react';
import type { NumberDiscoveryResult } from '@/domain';
import { useWorkspaceSelector } from '@/workspace';

/** What the owner looks at in the number sheet. */
export type NumberSelection = {
  reviewQuote: NumberDiscoveryResult | undefined;
  setSelectedQuote: (quote: NumberDiscoveryResult | null) => void;
  /** The compare sheet is open. */
  shortlistExpanded: boolean;
  setShortlistExpanded: (expanded: boolean) => void;
};

export type NumberSheetSelection = ReturnType<typeof useNumberSheetSelection>;

export function useNumberSheetSelection() {
  const [selected, setSelectedQuote] = useState<NumberDiscoveryResult | null>(null);
  const [shortlistExpanded, setShortlistExpanded] = useState(false);
  // That very quote: a review ends with its results, and doesn't come back with a later search.
  const reviewQuote = useWorkspaceSelector(({ sheet, numberResults }) =>
    sheet === 'number' ? numberResults.find((result) => result === selected) : undefined,
  );
  const numberSelection: NumberSelection = {
    reviewQuote,
    setSelectedQuote,
    shortlistExpanded,
    setShortlistExpanded,
  };
  return { reviewQuote, shortlistExpanded, numberSelection };
}
