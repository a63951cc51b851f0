import { useEffect, useMemo, useState } from 'react';
import type { LiveCallRecord } from '@/domain';
import { seekPlayback, stopPlayback } from '@/features/playback';
import { savedRecordingSource, useExpiryRefresh } from '@/presentation';
import { useLatest } from '@/state';
import { recordingOffer } from './recordingOffer';

/** How the transcript plays the recording from one of its turns. */
export type RecordingTurns = { url: string; play(seconds: number): void };

/** What a call offers to play, and what it says when there is nothing. */
export function useCallDetailsRecording(call: LiveCallRecord, connected: boolean) {
  useExpiryRefresh(call.recording?.expiresAt);
  const [openedAt] = useState(Date.now);
  const offer = recordingOffer(call, connected, openedAt);
  const url = offer.choice.source?.url;
  const offset = (call.recording?.playbackStartOffsetMs ?? 0) / 1000;
  const turns = useMemo(
    (): RecordingTurns | undefined =>
      url === undefined
        ? undefined
        : { url, play: (seconds) => seekPlayback(url, seconds, offset) },
    [url, offset],
  );

  const latestCall = useLatest(call);
  useEffect(() => {
    if (url === undefined) return;
    // The call's own recording plays on for its card. One that has gone has no button to stop it.
    const stopUnlessSaved = () => {
      if (savedRecordingSource(latestCall.current.recording)?.url !== url) stopPlayback([url]);
    };
    return stopUnlessSaved;
  }, [url, latestCall]);

  return { ...offer, turns };
}
