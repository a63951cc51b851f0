/*
 * Draws one number that was found, with a star to save it and either its details or the state of
 * its order. A press on the row opens the number for review, unless it is ordered; the star works
 * in both cases. The order's state replaces the details in the visible text as well as in the
 * spoken label.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { formatVizezNumber, type NumberDiscoveryResult } from '@/domain';
import { SegmentedRow, T } from '@/ui';
import { ShortlistStar } from '../shortlist/ShortlistStar';
import { MatchedNumber } from './MatchedNumber';
import type { OrderState } from './orderStates';
import { highlightedDigits, matchedNumberParts, resultDetail } from './resultWording';

/**
 * Typed as a full record, so a new `OrderState` doesn't compile until it has a text here.
 */
const orderTexts: Record<OrderState, string> = {
  'in-progress': 'Already ordered · Setting up',
  'needs-review': 'Already ordered · Needs checking',
  unconfirmed: 'Order status is unconfirmed',
  owned: 'Already ordered',
};

type NumberResultRowProps = {
  quote: NumberDiscoveryResult;
  /** A number that is ordered can't be opened, only starred. */
  order: OrderState | undefined;
  saved: boolean;
  first: boolean;
  last: boolean;
  onReview: (quote: NumberDiscoveryResult) => void;
  onStar: (number: string) => void;
};

/**
 * Memoized, so a row is drawn again when one of its props changes. That pays off if the parent
 * passes the same `onReview` and `onStar` each time. `place` carries `first` and `last` on to
 * `SegmentedRow`.
 */
export const NumberResultRow = memo(function NumberResultRow({
  quote,
  order,
  saved,
  onReview,
  onStar,
  ...place
}: NumberResultRowProps) {
  const { number } = quote;
  const shown = formatVizezNumber(number);
  // Undefined for a number that isn't ordered; this decides the label, the colour and the second
  // line together.
  const status = order && orderTexts[order];
  const detail = resultDetail(quote);
  return (
    <SegmentedRow
      {...place}
      role="button"
      aria-label={status ? `${shown}. ${status}.` : `Review ${shown}. ${detail}.`}
      aria-disabled={Boolean(order)}
      disabled={Boolean(order)}
      onPress={() => onReview(quote)}
      // The status is what the row has to tell, so it isn't dimmed.
      contentStyle={{ paddingEnd: 4, opacity: 1 }}
      trailing={<ShortlistStar number={number} saved={saved} onPress={() => onStar(number)} />}
    >
      <View style={{ flex: 1, minWidth: 0 }}>
        <MatchedNumber
          {...matchedNumberParts(number, highlightedDigits(quote))}
          color={order ? 'labelSecondary' : 'label'}
          minimumFontScale={0.8}
        />
        <T variant="bodyMedium" color={status ? 'warning' : 'labelSecondary'} numberOfLines={2}>
          {status ?? detail}
        </T>
      </View>
    </SegmentedRow>
  );
});
