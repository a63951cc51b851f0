import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useCoveredByCall } from '@/features/call';
import { announce } from '@/platform/announce';
import { isAppActive } from '@/platform/foreground';
import { messagePreviewLine, type PersonTimelineEvent } from '@/presentation';

/** After a long time offline, a screen reader would else go on reading for minutes. */
const MOST_READ = 3;

const isReceived = (event: PersonTimelineEvent) => !event.call && !event.outgoing;

/** Has a screen reader say the words of the texts that come into a conversation while it is in view. */
export function useArrivalNews(events: readonly PersonTimelineEvent[]) {
  const focused = useIsFocused();
  const covered = useCoveredByCall();
  const newest = events.findLast(isReceived)?.createdAt ?? 0;
  const heard = useRef(newest);

  const tellSince = useEffectEvent((time: number) => {
    if (!focused || covered || !isAppActive()) return;
    const arrived = events.filter((event) => isReceived(event) && event.createdAt > time);
    announce(
      arrived
        .slice(-MOST_READ)
        .map((event) => messagePreviewLine(event).text)
        .join('. '),
    );
  });
  useEffect(() => {
    if (newest <= heard.current) return;
    tellSince(heard.current);
    heard.current = newest;
  }, [newest]);
}
