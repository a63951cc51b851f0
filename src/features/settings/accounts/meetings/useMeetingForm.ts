import { randomUUID } from 'expo-crypto';
import { useRef, useState } from 'react';
import { failureMessage, type MeetingTarget, MeetUrl } from '@/domain';
import { readClipboard } from '@/platform/clipboard';
import { useOneAtATime } from '@/state';
import { usePageError, useVizezActions } from '@/workspace';
import { dispatchMeetingNotes, startMeeting, stopMeeting } from './meetingRequests';
import type { MeetingVizez } from './meetingVizez';

export type MeetingParams = { meetingId?: string; url?: string; lineId?: string; peer?: string };
export type MeetingFormModel = ReturnType<typeof useMeetingForm>;

const isMeetUrl = (text: string) => MeetUrl.safeParse(text).success;

/** What the next notes are started with, and the starting and stopping. */
export function useMeetingForm(
  bots: MeetingVizez['bots'],
  { lineId, peer, ...link }: MeetingParams,
) {
  const { refresh } = useVizezActions('personal');
  const [url, setUrl] = useState(link.url ?? '');
  const [target, setTarget] = useState<MeetingTarget | undefined>(
    lineId && peer ? { lineId, peer } : undefined,
  );
  const [accepted, setAccepted] = useState(false);
  const [error, setError] = usePageError();
  const { busy, run } = useOneAtATime();
  const holder = useRef({ fingerprint: '', id: '' });
  /** The notes whose start was asked for last. */
  const [startedId, setStartedId] = useState<string>();

  const performMeetingAction = (action: () => Promise<unknown>) =>
    run(async () => {
      setError(undefined);
      try {
        await action();
        await refresh();
      } catch (failure) {
        setError(
          failureMessage(
            failure,
            'The meeting request could not be confirmed. Refresh its status before trying again.',
          ),
        );
      }
    });

  return {
    url,
    setUrl,
    valid: isMeetUrl(url),
    clipboard: useMeetingClipboard(setUrl, setError),
    target,
    setTarget,
    accepted,
    setAccepted,
    // Of a start that failed, only the answer may be lost.
    error: bots.some(({ id }) => id === startedId) ? undefined : error,
    busy,
    start: () =>
      performMeetingAction(() =>
        dispatchMeetingNotes(holder.current, { url, target, accepted }, bots, {
          newId: randomUUID,
          start(body) {
            setStartedId(holder.current.id);
            return startMeeting(body);
          },
        }),
      ),
    stop: (id: string) =>
      performMeetingAction(() => {
        setStartedId(undefined);
        return stopMeeting(id);
      }),
  };
}

/** Reads the clipboard only when asked to: the system tells the owner of every read. */
export function useMeetingClipboard(
  setUrl: (url: string) => void,
  setError: (text?: string) => void,
) {
  async function paste() {
    try {
      const text = (await readClipboard()).trim();
      if (!isMeetUrl(text)) {
        setError('Your clipboard has no Google Meet link. Copy the meeting link and try again.');
        return;
      }
      setUrl(text);
      setError(undefined);
    } catch {
      setError('Clipboard unavailable. Paste the meeting link into the field.');
    }
  }

  return { label: 'Paste link', paste };
}
