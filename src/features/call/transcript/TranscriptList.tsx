import { useCallback } from 'react';
import { FlatList, View } from 'react-native';
import { fadingEdges } from '@/platform/fadingEdges';
import type { TranscriptTurn } from '@/presentation';
import { useTokens } from '@/ui';
import { shrinking } from '../boxes';
import { haptic } from '../haptic';
import { LatestPill } from './LatestPill';
import { TurnRow, useSeenTurns, type TurnsProps } from './TurnRow';
import { useTranscriptScroll } from './useTranscriptScroll';

const FADE = 24;

const idOf = ({ id }: TranscriptTurn) => id;

export function TranscriptList({ turns, live, palette }: TurnsProps) {
  const seen = useSeenTurns(turns);
  const { reading, edges, jumpToLatest, props } = useTranscriptScroll(true, live);
  const renderTurn = useCallback(
    ({ item }: { item: TranscriptTurn }) => (
      <TurnRow turn={item} palette={palette} live={live} seen={seen} />
    ),
    [live, palette, seen],
  );
  const fades = { top: edges.above ? FADE : 0, bottom: edges.below ? FADE : 0 };
  return (
    <View style={shrinking}>
      <FlatList
        {...props}
        {...fadingEdges(fades, shrinking)}
        role="group"
        aria-label="Live transcript"
        aria-live={live ? 'polite' : undefined}
        tabIndex={0}
        data={turns}
        keyExtractor={idOf}
        renderItem={renderTurn}
        ItemSeparatorComponent={TurnGap}
        initialNumToRender={12}
        maxToRenderPerBatch={8}
        windowSize={9}
      />
      <LatestPill
        shown={reading}
        onPress={() => {
          haptic.choose();
          jumpToLatest();
        }}
      />
    </View>
  );
}

function TurnGap() {
  return <View style={{ height: useTokens().space.sm }} />;
}
