import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import { recentConversationLine } from '@/presentation';
import { useVizezState } from '@/workspace';
import { moveToLine } from './useReplyLine';

/** A link that names no line leads to the one last used with the number, else to the selected one. */
export function useRoutedLine(routed: string | undefined, number: string): string {
  const lineId = useVizezState(
    ({ lines, messages, calls, selectedLineId }) =>
      routed || recentConversationLine(number, lines, messages, calls, selectedLineId),
  );
  const known = useVizezState(
    ({ hydrationState }) => hydrationState === 'cached' || hydrationState === 'fresh',
  );
  // Once the route holds it, a text on another line no longer takes the field from under the writer.
  const unwritten = useIsFocused() && known && !routed;
  useEffect(() => {
    if (unwritten && lineId) moveToLine(lineId);
  }, [unwritten, lineId]);
  return lineId;
}
