/*
 * Draws the card that presents the number being claimed, wholly from the `claim` it is given. The
 * number, its type and place, and what it can do are shown in either case. While the number can be
 * ordered, the card adds a heading, the symbol of a line that has a label, and the countdown to
 * the deadline.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { formatVizezNumber } from '@/domain';
import { joinPresent, type LineMark } from '@/presentation';
import { CookieFace, T, useSpringValue, useTokens, withAlpha } from '@/ui';
import { LineTile } from '../lines/LineTile';
import { MatchedNumber } from '../search/MatchedNumber';
import {
  capabilityText,
  highlightedDigits,
  matchedNumberParts,
  numberPlace,
  numberTypeName,
} from '../search/resultWording';
import { QuoteCountdown } from './QuoteCountdown';
import type { NumberClaim } from './useNumberClaim';

/**
 * Spread before the other props, so that the heading and the number can replace the variant.
 */
const line = { variant: 'bodyMedium', color: 'onYouSoft', align: 'center' } as const;

export function ClaimHero({ claim }: { claim: NumberClaim }) {
  const { colors } = useTokens();
  const { quote, label, symbol, confirmation } = claim;
  // A number with both voice and texts gets a sentence of its own; for the rest `capabilityText`
  // finds the words.
  const { capabilities } = quote;
  const orderable = !confirmation.unorderable;
  return (
    <View style={[styles.card, { backgroundColor: colors.youSoft }]}>
      <ClaimCookie />
      {orderable && label.trim() !== '' && <LineSymbol key={symbol.glyph} symbol={symbol} />}
      {orderable && (
        <T {...line} variant="labelMedium">
          YOUR NEW NUMBER
        </T>
      )}
      <MatchedNumber
        {...line}
        {...matchedNumberParts(quote.number, highlightedDigits(quote))}
        variant="displaySmall"
        minimumFontScale={0.6}
        accessibilityLabel={formatVizezNumber(quote.number)}
        style={styles.number}
      />
      <T {...line}>{joinPresent([numberTypeName(quote.numberType), numberPlace(quote)])}</T>
      <T {...line}>
        {capabilities.voice && capabilities.sms
          ? 'Calls and texts over Wi-Fi or data'
          : capabilityText(capabilities)}
      </T>
      {orderable && <QuoteCountdown deadline={confirmation.deadline} />}
    </View>
  );
}

/**
 * Decoration only, hidden from screen readers and from touches. It comes first in the card so that
 * the text is drawn over it, and the card's `overflow` cuts off what its negative offsets push
 * outside.
 */
function ClaimCookie() {
  const { material } = useTokens();
  return (
    <View aria-hidden style={styles.cookie}>
      <CookieFace size={140} color={withAlpha(material.primary, 0.12)} />
    </View>
  );
}

/**
 * Pops in from 0.7 of its size when it mounts. The card keys it by glyph, so a new glyph mounts it
 * again and repeats the pop, while a new tone alone doesn't.
 */
function LineSymbol({ symbol }: { symbol: LineMark }) {
  const scale = useSpringValue(1, 'expressive', { from: 0.7 });
  const popping = useAnimatedStyle(() => ({ transform: [{ scale: scale.value }] }));
  return (
    <Animated.View style={[styles.symbol, popping]}>
      <LineTile glyph={symbol.glyph} tone={symbol.tone} size={48} radius={48 * 0.32} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 4, padding: 24, borderRadius: 28, overflow: 'hidden' },
  cookie: { position: 'absolute', top: -34, right: -30, pointerEvents: 'none' },
  symbol: { marginBottom: 8 },
  number: { alignSelf: 'stretch' },
});
