/*
 * Shows whom a transfer waits on, what the owner has to do and how far each stage has come. All of
 * it is computed by portProgress from the order, the service's time and whether a line exists;
 * nothing is stored here. A delay warning comes first and is announced at once to screen readers,
 * then the summary, the timeline and the help link.
 */
import { StyleSheet, View } from 'react-native';
import { portProgress, type PortOrder, type PortTimelineEntry } from '@/domain';
import { LiveView } from '@/platform/liveView';
import { Footnote, T, useTokens } from '@/ui';
import { dateAndTime } from '../portWording';
import { Headline, Secondary } from '../steps/portTexts';
import { PortHelp } from './PortHelp';
import { usePortClock } from './usePortClock';

/** Who a transfer waits on, and its stages. `ready`: it has become a line. */
export function PortProgress({ order, ready }: { order: PortOrder; ready: boolean }) {
  const { colors } = useTokens();
  // The clock renders this again each minute, so the delay warning can appear while the order
  // itself stays the same.
  const progress = portProgress(order, usePortClock(), ready);
  return (
    <>
      {progress.delayed && (
        <LiveView
          role="alert"
          aria-live="assertive"
          style={[styles.delay, { backgroundColor: colors.warningSoft }]}
        >
          <Headline color="warning">Taking longer than usual</Headline>
          <T>{progress.delayAction}</T>
        </LiveView>
      )}
      <View style={styles.group}>
        <Headline>Waiting on: {progress.waitingOn}</Headline>
        <Secondary>What you need to do: {progress.action}</Secondary>
        <Footnote>{progress.timing}. Estimates aren’t a guaranteed transfer date.</Footnote>
        <Footnote>Last carrier update: {dateAndTime(progress.updatedAt)}</Footnote>
      </View>
      <Headline>Transfer progress</Headline>
      {progress.timeline.map((stage) => (
        <Stage key={stage.title} {...stage} />
      ))}
      <PortHelp order={order} />
    </>
  );
}

/**
 * Needs a word for each state a timeline entry can have, as Stage looks it up without a fallback.
 */
const stateWords = { complete: 'Complete', current: 'Now', upcoming: 'Later' };

/**
 * The current stage stands out by a tinted edge and a headline, and an upcoming one is greyed. The
 * time is left out where the stage has none. The list above keys stages by title, so two in one
 * timeline must not share a title.
 */
function Stage({ title, state, at, waitingOn, timing, action }: PortTimelineEntry) {
  const { colors } = useTokens();
  const current = state === 'current';
  return (
    <View style={[styles.stage, { borderStartColor: current ? colors.tint : colors.separator }]}>
      <T
        variant={current ? 'headline' : 'body'}
        color={state === 'upcoming' ? 'labelSecondary' : 'label'}
      >
        {title} · {stateWords[state]}
      </T>
      {at !== undefined && <Footnote variant="caption1">{dateAndTime(at)}</Footnote>}
      <Footnote>
        Waiting on: {waitingOn} · {timing}
      </Footnote>
      <Footnote>{action}</Footnote>
    </View>
  );
}

const styles = StyleSheet.create({
  group: { gap: 4 },
  delay: { gap: 4, padding: 16, borderRadius: 16 },
  stage: { gap: 2, paddingStart: 12, borderStartWidth: 3 },
});
