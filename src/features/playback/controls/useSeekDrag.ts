import { useState } from 'react';
import { PanResponder } from 'react-native';
import { clamp } from '@/domain';
import { useLatest } from '@/state';

const DRAG_THRESHOLD = 8;

type Track = {
  /** How much of the track, from its left edge, stands for the recording. */
  width: number;
  onSeek: (share: number) => void;
};

/**
 * A sideways drag along a track; taps and vertical moves are left to others. `share` is where the
 * finger is, from 0 to 1. What a touch lands on must begin at the track's left edge.
 */
export function useSeekDrag(track: Track) {
  const latest = useLatest(track);
  const [share, setShare] = useState<number>();
  const [handlers] = useState(() => dragHandlers(latest, setShare));
  return { share, handlers };
}

function dragHandlers(track: { readonly current: Track }, show: (share?: number) => void) {
  let left = 0;
  const shareAt = (pageX: number) => {
    const { width } = track.current;
    return width > 0 ? clamp((pageX - left) / width, 0, 1) : 0;
  };
  return PanResponder.create({
    onStartShouldSetPanResponderCapture({ nativeEvent }) {
      // Later the finger may be over another view, from whose edge its location then counts.
      left = nativeEvent.pageX - nativeEvent.locationX;
      return false;
    },
    onMoveShouldSetPanResponder: (_, { dx, dy }) =>
      Math.abs(dx) > DRAG_THRESHOLD && Math.abs(dx) > Math.abs(dy),
    onPanResponderTerminationRequest: () => false,
    onShouldBlockNativeResponder: () => true,
    onPanResponderGrant: (_, { moveX }) => show(shareAt(moveX)),
    onPanResponderMove: (_, { moveX }) => show(shareAt(moveX)),
    onPanResponderRelease(_, { moveX }) {
      track.current.onSeek(shareAt(moveX));
      show(undefined);
    },
    onPanResponderTerminate: () => show(undefined),
  }).panHandlers;
}
