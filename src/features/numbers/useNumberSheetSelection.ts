/** What the owner looks at in the number sheet. */
export type NumberSelection = {
  /** The quote under review. */
  reviewQuote: object | undefined;
  shortlistExpanded: boolean;
};

export type NumberSheetSelection = NumberSelection & { numberSelection: NumberSelection };

const nothingSelected: NumberSelection = { reviewQuote: undefined, shortlistExpanded: false };

/** There are no numbers to select from yet. */
export function useNumberSheetSelection(): NumberSheetSelection {
  return { ...nothingSelected, numberSelection: nothingSelected };
}
