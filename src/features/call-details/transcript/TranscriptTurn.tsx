/*
 * Draws one turn of the transcript, which can be pressed to play the recording from there if there
 * is a recording and a known start. Long text is cut and opened in steps, and the spoken label is
 * made from the same cut turn as the card. While the turn is being played it wears a ring, and it
 * is scrolled to when that begins.
 */
import { memo, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { transcriptTurnAccessibilityLabel, TurnCard, type TurnPalette } from '@/features/call';
import { haptics } from '@/platform/haptics';
import { Pressable } from '@/platform/pressable';
import { selectedState } from '@/platform/selectedState';
import { textExcerpt, type TranscriptTurn as Turn } from '@/presentation';
import { deepEqual } from '@/state';
import { spokenAs, useTokens } from '@/ui';
import { TextAction } from '../kit/sheetActions';
import { useSheetFollow } from '../kit/sheetFollow';
import type { RecordingTurns } from '../recording/useCallDetailsRecording';

/**
 * Both the first length and the step of "Read more". A passage of 9000 characters is asked for at
 * 4000, then 8000, then 12000, at which it fits.
 */
const PASSAGE_CHARACTERS = 4000;
/**
 * Added to the card's corner radius as well, so that the ring's corners run parallel to the
 * card's.
 */
const RING_OUTSET = 3;

type TranscriptTurnProps = {
  turn: Turn;
  palette: TurnPalette;
  /** In milliseconds of the recording. */
  start: number | undefined;
  recording: RecordingTurns | undefined;
  /** It is being played. */
  active: boolean;
};

/** Compared by content: each word of a live call builds all of its turns anew. */
export const TranscriptTurn = memo(function TranscriptTurn({
  turn,
  palette,
  start,
  recording,
  active,
}: TranscriptTurnProps) {
  const follow = useSheetFollow();
  const element = useRef<View>(null);
  const [limit, setLimit] = useState(PASSAGE_CHARACTERS);
  // Runs when the turn becomes active, and also on mount if it already is, as when playback opens
  // the list up to it.
  useEffect(() => {
    if (active) follow?.reveal(element.current);
  }, [active, follow]);

  const { text, cut } = textExcerpt(turn.text, limit);
  const shown = cut ? { ...turn, text } : turn;
  const label = transcriptTurnAccessibilityLabel(shown);
  // Hidden from screen readers, since the element around it carries the label and the words would
  // be read twice.
  const card = (
    <View aria-hidden>
      <TurnCard turn={shown} palette={palette} />
    </View>
  );

  function readLess() {
    setLimit(PASSAGE_CHARACTERS);
    // Waits a frame, so that the text has shrunk before the turn is scrolled to.
    requestAnimationFrame(() => follow?.reveal(element.current));
  }

  return (
    <View ref={element} collapsable={false}>
      {recording && start !== undefined ? (
        <Pressable
          role="button"
          aria-label={label}
          accessibilityHint="Plays the recording from here."
          {...selectedState(active)}
          onPress={() => {
            haptics.select();
            follow?.resume();
            // Starts are in milliseconds and the player takes seconds: 12500 becomes 12.5.
            recording.play(start / 1000);
          }}
          style={({ pressed }) => pressed && styles.pressed}
        >
          {card}
          {active && <SpeakingRing />}
        </Pressable>
      ) : (
        <View {...spokenAs(label)}>{card}</View>
      )}
      {(cut || limit > PASSAGE_CHARACTERS) && (
        <View style={styles.actions}>
          {cut && (
            <TextAction
              label="Read more"
              accessibilityLabel="Read more of this transcript passage"
              align="flex-start"
              onPress={() => setLimit(limit + PASSAGE_CHARACTERS)}
            />
          )}
          {limit > PASSAGE_CHARACTERS && (
            <TextAction
              label="Read less"
              accessibilityLabel="Collapse this transcript passage"
              align="flex-start"
              onPress={readLess}
            />
          )}
        </View>
      )}
    </View>
  );
}, deepEqual);

/**
 * Lies over the card without taking up room, and lets presses through to it.
 */
function SpeakingRing() {
  const { colors, radius } = useTokens();
  return (
    <View
      style={[styles.ring, { borderColor: colors.tint, borderRadius: radius.turn + RING_OUTSET }]}
    />
  );
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.7 },
  actions: { flexDirection: 'row', columnGap: 24 },
  ring: { position: 'absolute', inset: -RING_OUTSET, borderWidth: 2, pointerEvents: 'none' },
});
