/*
 * Shows the owner's number with a caption, a line about its state and a mark for that state. The
 * same caption and detail go into the spoken label, so what is heard matches what is drawn. The
 * state picks the mark and its colour, and arrived decides whether the check of a ready number
 * grows in.
 */
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { formatVizezNumber } from '@/domain';
import { Glyph, LoadingIndicator, spokenAs, useSpringValue, useTokens } from '@/ui';
import { useVizezState } from '@/workspace';
import { LineMarkTile } from '../cards/marks';
import { CardRow, NumberTexts, SetupCard } from '../cards/SetupCard';
import type { NumberState, ReadyNumber } from '../steps/readyNumber';
import { numberCaption, numberDetail } from './readyWording';

type NumberCardProps = { ready: ReadyNumber; arrived: boolean; check?: { message: string } };

/**
 * Looked up by state for both the detail text and the error mark, so a new NumberState needs an
 * entry here.
 */
const detailColors = {
  activating: 'labelSecondary',
  ready: 'labelSecondary',
  failed: 'destructive',
  uncertain: 'warning',
} as const;

export function NumberCard({ ready, arrived, check }: NumberCardProps) {
  const { number, label, state } = ready;
  const caption = numberCaption(ready);
  const canRing = useVizezState((vizez) => vizez.callNotificationsReady);
  // The detail also depends on the message of an order check, if there is one, and on whether call
  // notifications are ready.
  const detail = numberDetail(ready, check?.message, canRing);
  return (
    <SetupCard {...spokenAs(`${caption}, ${formatVizezNumber(number)}. ${detail}.`)}>
      <CardRow>
        <LineMarkTile label={label} number={number} />
        <NumberTexts
          caption={caption}
          number={number}
          detail={detail}
          detailColor={detailColors[state]}
        />
        <StateMark state={state} arrived={arrived} />
      </CardRow>
    </SetupCard>
  );
}

function StateMark({ state, arrived }: { state: NumberState; arrived: boolean }) {
  const { colors } = useTokens();
  if (state === 'activating') return <LoadingIndicator size="small" label="Activating" />;
  if (state === 'ready') return <ReadyCheck animate={arrived} />;
  // Only failed and uncertain get this far. They share the glyph and differ by colour, destructive
  // against warning.
  return <Glyph filled name="error" size={26} color={colors[detailColors[state]]} />;
}

function ReadyCheck({ animate }: { animate: boolean }) {
  const { colors } = useTokens();
  // The spring always aims at 1. From 0.4 it grows to full size; from 1 it has no way to go, so
  // the check stands still.
  const scale = useSpringValue(1, 'expressive', {
    from: animate ? 0.4 : 1,
  });
  // Reading the shared value inside the worklet lets Reanimated move the mark without rendering
  // the component again.
  const growing = useAnimatedStyle(() => ({ transform: [{ scale: scale.value }] }));
  return (
    <Animated.View style={growing}>
      <Glyph filled name="check_circle" size={26} color={colors.success} />
    </Animated.View>
  );
}
