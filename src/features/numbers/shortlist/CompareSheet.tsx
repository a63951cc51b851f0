/*
 * Lists the shortlisted numbers as a menu, with an item at the end that clears them. compareRows
 * joins the shortlist to the current results: a row with a live quote hands that quote to
 * onReview, and one without hands its saved entry to onCheck.
 */
import { formatVizezNumber, type NumberDiscoveryResult, type NumberShortlistEntry } from '@/domain';
import { Sheet, SheetItem, T, useTokens } from '@/ui';
import { compareRows } from './compareRows';

type CompareSheetProps = {
  shown: boolean;
  shortlist: readonly NumberShortlistEntry[];
  results: readonly NumberDiscoveryResult[];
  onClose: () => void;
  onReview: (quote: NumberDiscoveryResult) => void;
  /** For a number that isn't among the results. */
  onCheck: (entry: NumberShortlistEntry) => void;
  onClear: () => void;
};

/**
 * The rest props gather onReview, onCheck and onClear; onClose stays apart because each item calls
 * it first.
 */
export function CompareSheet({ shown, shortlist, results, onClose, ...on }: CompareSheetProps) {
  const { colors } = useTokens();
  // Closing comes before the act, so whatever the act opens isn't followed by this sheet's own
  // onClose.
  const closingFirst = (act: () => void) => () => {
    onClose();
    act();
  };
  return (
    <Sheet
      title={shown && shortlist.length > 0 ? 'Compare' : undefined}
      role="menu"
      onClose={onClose}
    >
      {compareRows(shortlist, results).map(({ entry, live, detail }) => (
        <SheetItem
          key={entry.number}
          role="menuitem"
          label={formatVizezNumber(entry.number)}
          detail={detail}
          trailing={
            <T variant="labelLarge" color="tintText">
              {live ? 'Review' : 'Check'}
            </T>
          }
          onPress={closingFirst(() => (live ? on.onReview(live) : on.onCheck(entry)))}
        />
      ))}
      <SheetItem
        role="menuitem"
        label="Clear shortlist"
        tone={colors.destructive}
        onPress={closingFirst(on.onClear)}
      />
    </Sheet>
  );
}
