/*
 * Shows a call's transcript as a list of turns that grows page by page and keeps up with playback.
 * `turnsOf` builds the turns and a map of their start times, and the playback position picks the
 * turn being spoken. How many turns show is worked out on each render from the first page, what
 * "Show more" has added, and how far playback has come. Each `TranscriptTurn` then gets its start
 * and whether it is active.
 */
import { useMemo, useRef, useState } from 'react';
import { View } from 'react-native';
import type { SyncedCall } from '@/domain';
import { useTurnPalette } from '@/features/call';
import { segmentStart, turnAt, usePlaybackSelect } from '@/features/playback';
import { useTokens } from '@/ui';
import { TextAction } from '../kit/sheetActions';
import { useSheetFollow } from '../kit/sheetFollow';
import type { RecordingTurns } from '../recording/useCallDetailsRecording';
import { firstPageLength, PAGE_TURNS } from './transcriptPages';
import { TranscriptTurn } from './TranscriptTurn';
import { transcriptTurns } from './transcriptTurns';

export type TranscriptBodyProps = {
  call: SyncedCall;
  recording?: RecordingTurns;
  contactName?: string;
};

/** The turns, page by page. The one that is being played is always among them. */
export function TranscriptBody({ call, recording, contactName }: TranscriptBodyProps) {
  const { space } = useTokens();
  const palette = useTurnPalette('sheet');
  const follow = useSheetFollow();
  // The view must stay a native one to be revealed, hence `collapsable={false}` on it below.
  const element = useRef<View>(null);
  // Turns beyond the first page. "Show more" counts from what is shown: if the first page is 30
  // and playback has opened 42, it sets 42 + 50 - 30 = 62, and 92 turns show.
  const [extra, setExtra] = useState(0);
  const { turns, starts } = useMemo(() => turnsOf(call, contactName), [call, contactName]);
  const speaking = usePlaybackSelect(recording?.url, ({ playing, position }) =>
    // Seconds have lost the last digit of a turn's start, which must still count as reached.
    playing ? turnAt(call.transcriptSegments ?? [], Math.round(position * 1000)) : undefined,
  );

  const firstPage = firstPageLength(turns);
  // With nobody speaking `findIndex` gives -1, so this is 0 and leaves the page length alone. A
  // speaking turn at index 41 gives 42, which opens the list up to and including it.
  const upToSpeaking = turns.findIndex(({ id }) => id === speaking) + 1;
  const shown = turns.slice(0, Math.max(firstPage + extra, upToSpeaking));
  const hidden = turns.length - shown.length;

  function showLess() {
    setExtra(0);
    // Waits a frame, so that the shortened list is in place before it is scrolled to.
    requestAnimationFrame(() => follow?.reveal(element.current));
  }

  return (
    <View ref={element} collapsable={false} style={{ gap: space.sm }}>
      {shown.map((turn) => (
        <TranscriptTurn
          key={turn.id}
          turn={turn}
          palette={palette}
          start={starts.get(turn.id)}
          recording={recording}
          active={turn.id === speaking}
        />
      ))}
      {(extra > 0 || hidden > 0) && (
        <View style={{ flexDirection: 'row', flexWrap: 'wrap', columnGap: space.xxl }}>
          {extra > 0 && (
            <TextAction
              label="Show less"
              accessibilityLabel="Show fewer transcript turns"
              align="flex-start"
              onPress={showLess}
            />
          )}
          {hidden > 0 && (
            <TextAction
              label={hidden > PAGE_TURNS ? 'Show more' : 'Show full transcript'}
              accessibilityLabel={hidden > PAGE_TURNS ? 'Show more of the transcript' : undefined}
              align="flex-start"
              onPress={() => setExtra(shown.length + PAGE_TURNS - firstPage)}
            />
          )}
        </View>
      )}
    </View>
  );
}

function turnsOf(call: SyncedCall, contactName: string | undefined) {
  const segments = call.transcriptSegments;
  // Made again, the transcript has the names that the owner chose.
  const isNamed = (call.transcriptRevision?.revision ?? 0) > 0;
  // From revision 1 on, the stated name is withheld and a label such as "Other person" is kept.
  // With no revision, or 0, the default label may replace it. Turns are matched to `starts` by
  // segment id, so a turn made from older text finds no start there.
  return {
    turns: transcriptTurns({
      clock: call,
      text: call.transcript,
      segments,
      // A meeting is called after its subject.
      defaultRemoteLabel: contactName?.trim() || (call.meeting ? undefined : call.name),
      statedName: isNamed ? undefined : call.statedName,
      ownerDisplayName: call.ownerDisplayName,
      preserveRemoteParticipantLabels: isNamed,
    }),
    starts: new Map(segments?.map((segment) => [segment.id, segmentStart(segment)])),
  };
}
