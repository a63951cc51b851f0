import { useIsFocused } from 'expo-router';
import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useCoveredByCall } from '@/features/call';
import { ContactReviewLayoutContext, useThreadCovered } from '@/features/call-details';
import { useFocusedKeyboard as useThreadKeyboard } from '@/platform/focusedKeyboard';
import type { ProjectedConversation } from '@/presentation';
import { useLatestHandler } from '@/state';
import { SnackbarHost, T, ThreadComposerDock, useTokens } from '@/ui';
import { useInboxActions } from '@/workspace';
import { restoredDraft } from './reply/restoredDraft';
import { ThreadComposer } from './reply/ThreadComposer';
import { ThreadSyncStatus } from './ThreadSyncStatus';
import { ConversationTimeline, type TimelineData } from './timeline/ConversationTimeline';

/** Until it is measured, so that the timeline needn't move once more. */
const USUAL_DOCK_HEIGHT = 72;

type ThreadViewProps = {
  /** The conversation that is replied in. */
  selected: ProjectedConversation;
  /** Names the person: the timeline keeps its place for as long as this stays. */
  threadKey: string;
  timeline: TimelineData;
  blocked: boolean;
  linePicker?: ReactNode;
};

/** A timeline, and the composer that floats over its foot. */
export function ThreadView({
  selected,
  threadKey,
  timeline,
  blocked,
  linePicker,
}: ThreadViewProps) {
  const { colors, space } = useTokens();
  const { bottom: safeBottom } = useSafeAreaInsets();
  const { currentDrafts, setDraft } = useInboxActions();
  const [reviewing, setReviewing] = useState(false);
  const [dockHeight, setDockHeight] = useState(USUAL_DOCK_HEIGHT + safeBottom);
  const [snackbarHeight, setSnackbarHeight] = useState(0);
  useThreadKeyboard();

  const { key, name, lineId } = selected;
  const onRestoreDraft = useLatestHandler((text: string) =>
    setDraft(key, restoredDraft(currentDrafts()[key], text)),
  );
  const bottomInset = reviewing ? safeBottom : dockHeight;
  const page = { backgroundColor: colors.background };

  /** Whoever is at work in the conversation is not to be covered by the details of a call. */
  function keepDetailsClosed() {
    const { callId, openedCall } = timeline;
    if (callId) openedCall.current = callId;
    return false;
  }

  return (
    <View
      role="region"
      aria-label="Conversation details"
      {...useThreadCovered()}
      onStartShouldSetResponderCapture={keepDetailsClosed}
      style={[styles.fill, page]}
    >
      {blocked && <BlockedThreadNotice />}
      <View style={styles.fill}>
        <ContactReviewLayoutContext value={setReviewing}>
          <ConversationTimeline
            key={threadKey}
            data={timeline}
            chrome={{ name, lineId, bottomInset: bottomInset + snackbarHeight, onRestoreDraft }}
          />
        </ContactReviewLayoutContext>
        <ThreadSyncStatus />
        {!reviewing && (
          <ThreadComposerDock bottomInset={safeBottom} onLayout={setDockHeight}>
            <View
              // A screen reader brings one here without a touch.
              onFocus={keepDetailsClosed}
              style={[page, { paddingTop: space.xs, paddingBottom: safeBottom }]}
            >
              <ThreadComposer selected={selected} linePicker={linePicker} />
            </View>
          </ThreadComposerDock>
        )}
        <ThreadSnackbars above={bottomInset - safeBottom} onHeight={setSnackbarHeight} />
      </View>
    </View>
  );
}

function BlockedThreadNotice() {
  return (
    <T variant="footnote" color="labelSecondary" align="center" style={styles.blocked}>
      Texts from this number are hidden while blocked.
    </T>
  );
}

type ThreadSnackbarsProps = {
  above: number;
  onHeight(height: number): void;
};

/** The app's own place for snackbars lies on the composer. */
function ThreadSnackbars({ above, onHeight }: ThreadSnackbarsProps) {
  const focused = useIsFocused();
  const hidden = useCoveredByCall() || !focused;
  useEffect(() => {
    if (hidden) onHeight(0);
  }, [hidden, onHeight]);
  if (hidden) return null;
  return (
    <View style={[styles.snackbars, { bottom: above }]}>
      {/* So ranked, it comes before the app's own whichever was drawn first. */}
      <SnackbarHost inModal onHeight={onHeight} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1, overflow: 'hidden' },
  snackbars: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
  blocked: { paddingHorizontal: 16, paddingVertical: 8 },
});
