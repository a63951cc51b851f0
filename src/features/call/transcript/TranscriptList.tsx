/*
 * Draws the end of a transcript in a scroll view and extends it upward in batches. The scroll hook
 * supplies the scroll props, tells which edges hide something and whether the reader has left the
 * end, and asks for earlier turns. The rows share one set of seen ids, so that old turns drawn
 * late don't enter as if they were new.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { fadingEdges } from '@/platform/fadingEdges';
import { liveRegion } from '@/platform/liveRegion';
import { useTokens } from '@/ui';
import { shrinking } from '../boxes';
import { LatestPill } from './LatestPill';
import { useReadOut } from './readOut';
import { TurnRow, useSeenTurns, type TurnsProps } from './TurnRow';
import { useTranscriptScroll } from './useTranscriptScroll';

const FADE = 24;
/**
 * With 30 turns the first draw begins at index 18, and the batches then move it to 10, 2 and 0.
 */
const FIRST_ROWS = 12;
const ROWS_PER_BATCH = 8;

/**
 * Holds the visible rows in place when a batch is added above them; without it the words being
 * read would jump down.
 */
const keepPlace = { minIndexForVisible: 0 };

/**
 * Begins with the newest turns, and draws earlier ones as its reader nears them. A virtualised list
 * would have to draw every turn of a long call to find its end.
 */
export function TranscriptList({ turns, live, palette }: TurnsProps) {
  const { space } = useTokens();
  const seen = useSeenTurns(turns);
  const newest = Math.max(0, turns.length - FIRST_ROWS);
  // Set at mount and lowered from there, so rows once drawn aren't dropped as turns arrive: from
  // 18, growth to 40 turns still draws from 18. Should the transcript get shorter, the lower of
  // this and `newest` is used, which keeps the last rows on screen.
  const [earliest, setEarliest] = useState(newest);
  const { reading, edges, jumpToLatest, props } = useTranscriptScroll(true, live, () =>
    setEarliest(Math.max(0, earliest - ROWS_PER_BATCH)),
  );
  const fades = { top: edges.above ? FADE : 0, bottom: edges.below ? FADE : 0 };
  const spoken = { 'aria-live': useReadOut(turns.at(-1), live) };
  return (
    <View style={shrinking}>
      <ScrollView
        {...props}
        {...fadingEdges(fades, shrinking)}
        role="group"
        aria-label="Live transcript"
        {...spoken}
        {...liveRegion(spoken)}
        tabIndex={0}
        maintainVisibleContentPosition={keepPlace}
        contentContainerStyle={{ gap: space.sm }}
      >
        {turns.slice(Math.min(earliest, newest)).map((turn) => (
          <TurnRow key={turn.id} turn={turn} palette={palette} live={live} seen={seen} />
        ))}
      </ScrollView>
      <LatestPill shown={reading} onPress={jumpToLatest} />
    </View>
  );
}
