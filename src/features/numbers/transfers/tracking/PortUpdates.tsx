/*
 * Shows the latest news of a transfer and lets the owner mark it read. The button appears only
 * while the order has an update badge, and is locked when offline or while a request is under way.
 * Marking passes the sequence of the update on screen. A failed request leaves a message under the
 * button, and the next try clears it.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { currentPortUpdate, portUpdateText, type PortOrder } from '@/domain';
import { StatusText } from '@/features/settings-kit';
import { LiveView } from '@/platform/liveView';
import { useOneAtATime, useStillShown } from '@/state';
import { Footnote, T, useTokens } from '@/ui';
import { useVizezActions } from '@/workspace';
import { dateAndTime, portUpdateBadge } from '../portWording';
import { InlineButton } from '../steps/InlineButton';
import { Headline } from '../steps/portTexts';

/** The latest news of a transfer, which stays "New" in lists until it is marked. */
export function PortUpdates({ order, connected }: { order: PortOrder; connected: boolean }) {
  const { material } = useTokens();
  const { marking, failed, mark } = useMarkRead(order.id);
  const latest = currentPortUpdate(order);
  // Must stay below the hooks, which have to run in the same order on each render.
  if (!latest) return null;
  const { title, body } = portUpdateText(latest);
  return (
    <LiveView
      aria-live="polite"
      style={[styles.card, { backgroundColor: material.surfaceContainerHigh }]}
    >
      <Footnote>Latest transfer update</Footnote>
      <Headline>{title}</Headline>
      <T>{body}</T>
      <Footnote>{dateAndTime(latest.at)}</Footnote>
      {portUpdateBadge(order) && (
        <InlineButton
          label="Mark update read"
          disabled={marking || !connected}
          onPress={() => mark(latest.sequence)}
        />
      )}
      {failed && <StatusText error="Couldn’t mark this update as read. Try again." />}
    </LiveView>
  );
}

/**
 * The rejection is caught inside the guarded task, so a failure ends as the failed flag and not as
 * an error thrown through run.
 */
function useMarkRead(orderId: string) {
  const { acknowledgePortUpdate } = useVizezActions();
  const { busy: marking, run } = useOneAtATime();
  const [failed, setFailed] = useState(false);
  const stillShown = useStillShown();
  const mark = (through: number) =>
    run(async () => {
      // Clears the old message before the new request, so it can't be taken for the result of this
      // one.
      setFailed(false);
      await acknowledgePortUpdate(orderId, through, stillShown).catch(() => setFailed(true));
    });
  return { marking, failed, mark };
}

const styles = StyleSheet.create({
  card: { gap: 4, padding: 16, borderRadius: 16 },
});
