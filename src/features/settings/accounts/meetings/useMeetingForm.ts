import { randomUUID } from 'expo-crypto';
import { useRef, useState } from 'react';
import { askedAgainWhenLost } from '@/api';
import { failureMessage, type MeetingTarget, MeetUrl } from '@/domain';
import { readClipboard } from '@/platform/clipboard';
import { useOneAtATime } from '@/state';
import { usePageError, useVizezActions } from '@/workspace';
import { meetingIsOver } from './meetingHistory';
import { dispatchMeetingNotes, startMeeting, stopMeeting } from './meetingRequests';
import type { MeetingVizez } from './meetingVizez';

export type MeetingParams = { meetingId?: string; url?: string; lineId?: string; peer?: string };
export type MeetingFormModel = ReturnType<typeof useMeetingForm>;

/** Google Meet shows its links without "https://", and so people type and copy them. */
function meetUrlIn(text: string): MeetUrl | undefined {
  const link = text.trim();
  return MeetUrl.safeParse(link.includes('://') ? link : `https://${link}`).data;
}

/** What the next notes are started with, and the starting and stopping. */
export function useMeetingForm(
  bots: MeetingVizez['bots'],
  { lineId, peer, ...link }: MeetingParams,
) {
  const { refresh } = useVizezActions('personal');
  const [typed, setTyped] = useState(link.url ?? '');
  const url = meetUrlIn(typed);
  const [target, setTarget] = useState<MeetingTarget | undefined>(
    lineId && peer ? { lineId, peer } : undefined,
  );
  const [accepted, setAccepted] = useState(false);
  const [error, setError] = usePageError();
  const { busy, run } = useOneAtATime();
  const holder = useRef({ fingerprint: '', id: '' });
  /** Whether the notes show what was asked for last. */
  const [tookEffect, setTookEffect] = useState<{ in(notes: typeof bots): boolean }>();

  const performMeetingAction = (action: () => Promise<unknown>, whatFailed: string) =>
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
          whatFailed,
        );
      }
    });

  return {
    typed,
    setTyped,
    valid: url !== undefined,
    clipboard: useMeetingClipboard(setTyped, setError),
    target,
    setTarget,
    accepted,
    setAccepted,
    // Of a request that failed, only the answer may be lost.
    error: tookEffect?.in(bots) ? undefined : error,
    busy,
    start: () =>
      url &&
      performMeetingAction(
        () =>
          dispatchMeetingNotes(holder.current, { url, target, accepted }, bots, {
            newId: randomUUID,
            start(body) {
              const { id } = holder.current;
              setTookEffect({ in: (notes) => notes.some((one) => one.id === id) });
              return startMeeting(body);
            },
          }),
        'Meeting notes may not have started.',
      ),
    stop: (id: string) =>
      performMeetingAction(() => {
        const runs = (one: (typeof bots)[number]) =>
          one.id === id && one.stopRequestedAt === undefined && !meetingIsOver(one);
        setTookEffect({ in: (notes) => !notes.some(runs) });
        // Stopping twice does no harm, and tells how it went.
        return askedAgainWhenLost(() => stopMeeting(id));
      }, 'Meeting notes may still be running.'),
  };
}

/** Reads the clipboard only when asked to: the system tells the owner of every read. */
export function useMeetingClipboard(
  setUrl: (url: string) => void,
  setError: (text?: string) => void,
) {
  async function paste() {
    try {
      const url = meetUrlIn(await readClipboard());
      if (!url) {
        setError('Your clipboard has no Google Meet link. Copy the meeting link and try again.');
        return;
      }
      setUrl(url);
      setError(undefined);
    } catch {
      setError('Clipboard unavailable. Paste the meeting link into the field.');
    }
  }

  return { label: 'Paste link', paste };
}
