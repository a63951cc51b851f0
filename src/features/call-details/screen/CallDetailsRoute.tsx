/*
 * Puts the details screen together: the route's id leads to a review, and the review to a title
 * and the sheet's content. The scroller reports back whether the content has moved, which the top
 * needs for its look. That state lives here because the two are siblings.
 */
import { Stack } from 'expo-router';
import { useMemo, useState } from 'react';
import { View } from 'react-native';
import { formatVizezNumber, isNumberName } from '@/domain';
import { useThreadAudioSession } from '@/features/playback';
import { useRouteTexts } from '@/platform/routeTexts';
import { conversationKey, normalizeConversationNumber, type PresentedCall } from '@/presentation';
import { EmptyState, SkeletonRows } from '@/ui';
import { neverRead, selectConversationName, useCallReview, useVizezState } from '@/workspace';
import { useCallDetailsPresence } from '../presence/callDetailsNavigation';
import { CallDetailsSheet } from '../sheet/CallDetailsSheet';
import { AndroidSheetTop } from './AndroidSheetTop';
import { FollowingScroller } from './FollowingScroller';

export function CallDetailsRoute() {
  const { id } = useRouteTexts<{ id: string }>();
  return <CallDetailsScreen id={id} />;
}

function CallDetailsScreen({ id }: { id: string }) {
  useThreadAudioSession();
  useCallDetailsPresence();
  const review = useCallReview(id);
  const title = useCallTitle(review?.call);
  const [scrolled, setScrolled] = useState(false);
  // Kept between renders so that a change of `scrolled` doesn't render the whole sheet again. Only
  // a new `review` makes new content.
  const content = useMemo(
    // Another account or another call starts the sheet afresh.
    () => (review ? <CallDetailsSheet key={review.key} review={review} /> : <MissingCall />),
    [review],
  );
  return (
    <>
      <Stack.Screen options={useMemo(() => ({ title }), [title])} />
      <AndroidSheetTop title={title} scrolled={scrolled} />
      <FollowingScroller onScrolled={setScrolled}>{content}</FollowingScroller>
    </>
  );
}

/** A call goes by the name of its conversation. */
function useCallTitle(call: PresentedCall | undefined): string {
  // Worked out before the early return in this hook, because the subscription below must run on
  // every render, with or without a call.
  const key = call
    ? conversationKey(call.lineId, normalizeConversationNumber(call.destination))
    : '';
  // The selector is built once for each key, so a render with the same conversation reuses it.
  const conversationName = useVizezState(useMemo(() => selectConversationName(key), [key]));
  if (!call) return 'Call details';
  const name = conversationName ?? call.destination;
  // Either source may turn out to be a bare number, which is then formatted; a real name is shown
  // as it is.
  return isNumberName(name) ? formatVizezNumber(name) : name;
}

function MissingCall() {
  // A call can't be declared gone before the state has been read, so until then placeholders stand
  // in.
  return useVizezState((vizez) => vizez.loading || neverRead(vizez)) ? (
    <SkeletonRows count={3} label="Loading this call" />
  ) : (
    // At its own height it stands at the top, which a half-open sheet shows too.
    <View>
      <EmptyState glyph="call_log" title="This call is no longer available." />
    </View>
  );
}
