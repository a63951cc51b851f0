/*
 * Chooses what stands below the search field: nothing, placeholders, a failure, an empty state or
 * the list of numbers. The states are tested in a fixed order and the first that holds wins, so
 * the list is reached when none of the others applies. Everything is read from `picker`, and the
 * actions offered lead back to it, to retry or to clear the search.
 */
import { useContext } from 'react';
import { View } from 'react-native';
import type { NumberDiscoveryResult } from '@/domain';
import { useLatestHandler } from '@/state';
import { EmptyState, SegmentedSurface, SkeletonRows, useTokens } from '@/ui';
import { NumberResultRow } from './NumberResultRow';
import { applyResultFilter } from './resultFilters';
import type { SearchToken } from './searchText';
import type { NumberPickerState } from './useNumberPicker';

type PickerResultsProps = {
  picker: NumberPickerState;
  filter: string;
  onReview: (quote: NumberDiscoveryResult) => void;
};

/** The numbers that were found, or why there are none to show. */
export function PickerResults(props: PickerResultsProps) {
  const { picker } = props;
  // Tested first, so an unfinished entry shows neither placeholders nor an earlier failure.
  if (picker.partial) return null;
  if (picker.searching) return <Searching />;
  if (picker.failed) return <SearchFailed picker={picker} />;
  return picker.empty ? <NothingFound picker={picker} /> : <ResultList {...props} />;
}

function ResultList({ picker, filter, onReview }: PickerResultsProps) {
  // The rows are memoized, and a caller may pass a new function on each render; handed on
  // directly, it would redraw them all.
  const review = useLatestHandler(onReview);
  // Filtered before the rows are laid out, so `first` and `last` follow what is shown. If 3 of 10
  // numbers remain, the one with index 2 is the last.
  const quotes = applyResultFilter(picker.results, filter);
  return (
    <View style={{ gap: 2 }}>
      {quotes.map((quote, index) => (
        <NumberResultRow
          key={quote.number}
          quote={quote}
          order={picker.orders.get(quote.number)}
          saved={picker.saved.has(quote.number)}
          first={index === 0}
          last={index === quotes.length - 1}
          onReview={review}
          onStar={picker.toggleShortlist}
        />
      ))}
    </View>
  );
}

function Searching() {
  // Takes the colour that `NumberPicker` provides for its rows, so the placeholders match the page
  // or the sheet they are on.
  const backgroundColor = useContext(SegmentedSurface);
  return (
    <View style={{ backgroundColor, borderRadius: useTokens().radius.segmentOuter }}>
      <SkeletonRows count={5} rowHeight={64} avatar={0} label="Searching numbers" />
    </View>
  );
}

/**
 * The glyph tells a lost connection from another failure, and the general sentence stands in when
 * there is no error text.
 */
function SearchFailed({ picker }: { picker: NumberPickerState }) {
  return (
    <EmptyState
      glyph={picker.connected ? 'error' : 'wifi_off'}
      title="Couldn't load numbers"
      detail={picker.error ?? 'The number search could not finish.'}
      action={{ label: 'Try again', onPress: picker.retry }}
    />
  );
}

/**
 * With an empty field there is no search to clear, so the button is left out. The advice depends
 * on how the text was read: a word gets the hint to shorten it.
 */
function NothingFound({ picker: { token, text, clear } }: { picker: NumberPickerState }) {
  return (
    <EmptyState
      glyph="search"
      title={nothingFoundTitle(token)}
      detail={
        token.kind === 'word'
          ? 'Try a shorter word, some digits, or a place.'
          : 'Try other digits, a word, or a place.'
      }
      action={text === '' ? undefined : { label: 'Show all numbers', onPress: clear }}
    />
  );
}

function nothingFoundTitle(token: SearchToken): string {
  switch (token.kind) {
    case 'digits':
      return `No numbers with ${token.digits}`;
    case 'word':
      return `No numbers spell ${token.word}`;
    case 'place':
      return `No numbers near ${token.place}`;
    // Covers the kinds with nothing to quote, such as 'browse', where no search text narrowed the
    // numbers.
    default:
      return 'No numbers right now';
  }
}
