/*
 * Draws one turn of a transcript as a coloured card with an optional line for speaker and time.
 * `TurnCard` settles where the palette comes from, `PaintedTurn` picks the speaker's tone from it
 * and draws, and `TurnLabel` takes that same tone. For a screen reader the card is given one
 * sentence and a copy action.
 */
import { memo } from 'react';
import { View } from 'react-native';
import type { TranscriptTurn } from '@/presentation';
import { copyText, Glyph, spokenAs, T, useTokens } from '@/ui';
import { restOfRow, row } from '../boxes';
import { useTurnPalette, type TurnPalette, type TurnTone } from './turnPalette';

const turnActions = [{ name: 'copy', label: 'Copy' }];

/**
 * Memoised by reference: a turn whose words grow has to come as a new object, and a palette that
 * stays the same object spares the other cards a redraw.
 */
export const TurnCard = memo(function TurnCard({
  turn,
  palette,
}: {
  turn: TranscriptTurn;
  /** Without one it takes that of the surface around it. */
  palette?: TurnPalette;
}) {
  // Two components rather than a condition around the hook, which may not be called conditionally.
  // A card that was given its palette does no lookup of its own.
  return palette ? <PaintedTurn turn={turn} palette={palette} /> : <SurfaceTurn turn={turn} />;
});

/**
 * A turn labelled "Nora" at "3:41" with the text "Hello" gives "Nora at 3:41: Hello"; with no
 * label and no time it gives "Earlier: Hello".
 */
export function transcriptTurnAccessibilityLabel({ label, at, text }: TranscriptTurn): string {
  return `${label || 'Earlier'}${at ? ` at ${at}` : ''}: ${text}`;
}

export function SurfaceTurn({ turn }: { turn: TranscriptTurn }) {
  return <PaintedTurn turn={turn} palette={useTurnPalette()} />;
}

export function PaintedTurn({ turn, palette }: { turn: TranscriptTurn; palette: TurnPalette }) {
  const { radius, space } = useTokens();
  // The palette is keyed by speaker, so a new kind of speaker needs a tone there before its turns
  // can be drawn.
  const tone = palette[turn.speaker];
  return (
    <View
      testID={`call-transcript-${turn.speaker}-${turn.id}`}
      {...spokenAs(transcriptTurnAccessibilityLabel(turn))}
      accessibilityActions={turnActions}
      onAccessibilityAction={({ nativeEvent }) => {
        // Copies the words alone, without the label, the time or the ellipsis of a turn still
        // being said.
        if (nativeEvent.actionName === 'copy') void copyText(turn.text);
      }}
      style={{
        backgroundColor: tone.background,
        borderRadius: radius.turn,
        paddingHorizontal: space.lg,
        paddingTop: 10,
        paddingBottom: space.md,
        gap: space.xxs,
      }}
    >
      <TurnLabel turn={turn} tone={tone} />
      <T
        selectable
        variant="bodyLarge"
        italic={turn.speaker === 'assistant'}
        style={{ color: tone.text }}
      >
        {turn.text}
        {turn.live && (
          <T variant="bodyLarge" color="labelTertiary">
            {' …'}
          </T>
        )}
      </T>
    </View>
  );
}

export function TurnLabel({ turn, tone }: { turn: TranscriptTurn; tone: TurnTone }) {
  // Returns nothing rather than an empty row, which would still take up the card's gap above the
  // text.
  if (!turn.label && !turn.at) return null;
  return (
    <View style={[row, { gap: 6 }]}>
      {turn.speaker === 'assistant' && <Glyph name="graphic_eq" size={14} color={tone.label} />}
      <T
        variant="labelMedium"
        weight="600"
        numberOfLines={1}
        style={[restOfRow, { color: tone.label, letterSpacing: 0.4 }]}
      >
        {turn.label}
      </T>
      {turn.at !== undefined && (
        <T variant="labelMedium" weight="500" tabular style={{ color: tone.time, marginLeft: 4 }}>
          {turn.at}
        </T>
      )}
    </View>
  );
}
