/*
 * Shows the latest exchange as one card, with up to two plain cards peeking out below it for the
 * earlier turns. The assistant's turn leads and the other side's is quoted under it; if the
 * assistant has said nothing, the other side's turn leads alone. How far the stack peeks comes
 * from the turn count unless the caller sets it. The button that opens the transcript is also used
 * on its own elsewhere.
 */
import { View, type Insets, type StyleProp, type ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import type { TranscriptTurn } from '@/presentation';
import { Glyph, T, useTokens, type TypeStyleName } from '@/ui';
import { disc, restOfRow, row } from '../boxes';
import { useReadOut } from '../transcript/readOut';
import { fullPeek, peekRoom, type RightNowPair } from './fitting';

type RightNowCardProps = RightNowPair & {
  /** Of all turns. */
  count: number;
  onShowAll?(): void;
  peek?: number;
};

/** The latest words of the assistant over those of the other side, on a stack of the earlier ones. */
export function RightNowCard({
  assistant,
  them,
  count,
  onShowAll,
  peek = fullPeek(count),
}: RightNowCardProps) {
  const { colors, space } = useTokens();
  // With neither turn there is nothing to show, and the card is left out together with its
  // heading.
  const lead = assistant ?? them;
  if (!lead) return null;
  // The stacked cards are absolutely placed and take no room, so the margin under the top card
  // keeps it for them. The deepest is drawn first, and each later one covers it.
  return (
    <View style={{ gap: space.sm }}>
      <View style={[row, { gap: space.xs + 2 }]}>
        <View style={disc(8, colors.destructive)} />
        <T variant="subheadline" weight="600" role="heading" style={restOfRow}>
          Right now
        </T>
        {onShowAll && count > 0 && <ShowAllButton count={count} onPress={onShowAll} size="small" />}
      </View>
      <View style={{ marginBottom: peekRoom(peek) }}>
        {peek > 1 && <StackedCard depth={12} style={{ opacity: 0.6 }} />}
        {peek > 0 && <StackedCard depth={6} />}
        <TopCard lead={lead} quote={assistant && them} />
      </View>
    </View>
  );
}

/**
 * Moved down by its depth at both top and bottom, so it is as tall as the top card and shows only
 * a strip below. A depth of 12 also makes it 24 narrower on each side.
 */
function StackedCard({ depth, style }: { depth: number; style?: StyleProp<ViewStyle> }) {
  const { material } = useTokens();
  return (
    <View
      style={[
        { position: 'absolute', left: 2 * depth, right: 2 * depth, top: depth, bottom: -depth },
        { borderRadius: 20, backgroundColor: material.surfaceContainerHighest },
        style,
      ]}
    />
  );
}

/**
 * A quote comes only with a lead by the assistant, so the other side's words never appear twice.
 */
function TopCard({ lead, quote }: { lead: TranscriptTurn; quote?: TranscriptTurn }) {
  const { colors, space } = useTokens();
  const byAssistant = lead.speaker === 'assistant';
  const quietInk = byAssistant ? 'onAssistantSoft' : 'labelSecondary';
  // Read by a screen reader as one element. What is read out follows the lead while it is live,
  // and the quote otherwise.
  return (
    <View
      accessible
      aria-live={useReadOut(lead.live ? lead : quote)}
      style={{
        borderRadius: 24,
        backgroundColor: byAssistant ? colors.assistantSoft : colors.them,
        paddingHorizontal: space.lg,
        paddingVertical: 14,
        gap: space.xs,
      }}
    >
      <View style={[row, { gap: 6 }]}>
        {byAssistant && <Glyph name="graphic_eq" size={12} color={colors.onAssistantSoft} />}
        <T variant="caption1" weight="600" color={quietInk} numberOfLines={1} style={restOfRow}>
          {lead.label}
        </T>
        {lead.at !== undefined && (
          <T variant="caption1" weight="500" color="labelSecondary" tabular>
            {lead.at}
          </T>
        )}
      </View>
      <T
        variant="bodyLarge"
        color={byAssistant ? 'onAssistantSoft' : 'label'}
        italic={byAssistant}
        numberOfLines={3}
      >
        {lead.text}
      </T>
      {quote && (
        <T variant="footnote" color={quietInk} numberOfLines={2}>
          <T variant="footnote" weight="600" color="labelSecondary">
            {`${quote.label}: `}
          </T>
          {`“${quote.text}”`}
        </T>
      )}
    </View>
  );
}

/**
 * The reach widens the touch area beyond what is drawn. At the minimum height of 24 that makes 24
 * + 10 + 10 = 44 for the small one and 24 + 12 + 12 = 48 for the large.
 */
const showAllSizes = {
  small: { type: 'subheadline', chevron: 14, reach: { top: 10, bottom: 10, left: 12, right: 12 } },
  large: { type: 'labelLarge', chevron: 18, reach: { top: 12, bottom: 12, left: 8, right: 8 } },
} satisfies Record<string, { type: TypeStyleName; chevron: number; reach: Insets }>;

/**
 * The sizes are the keys of the table, so a new entry there can be used at once.
 */
type ShowAllButtonProps = { count: number; onPress(): void; size: keyof typeof showAllSizes };

/**
 * Takes the count of all turns, not of the hidden ones, as the button leads to the whole
 * transcript.
 */
export function ShowAllButton({ count, onPress, size }: ShowAllButtonProps) {
  const { colors, space } = useTokens();
  const { type, chevron, reach } = showAllSizes[size];
  return (
    <Pressable
      role="button"
      aria-label={`Show the whole transcript, ${count} turns`}
      onPress={onPress}
      hitSlop={reach}
      style={[row, { minHeight: 24, gap: space.xxs }]}
    >
      <T variant={type} color="tintText" tabular>
        {`Transcript · ${count}`}
      </T>
      <Glyph name="chevron_right" size={chevron} color={colors.tintText} />
    </Pressable>
  );
}
