/*
 * Holds what the owner enters for the next meeting notes, and starts and stops them. Typed and
 * pasted text both go through meetUrlIn, and a start is possible once that yields a link. Starts
 * and stops share one runner, which clears the error, carries out the request, refreshes the
 * workspace and reports what failed.
 */
import { randomUUID } from 'expo-crypto';
import { useRef, useState } from 'react';
import { askedAgainWhenLost } from '@/api';
import { failureMessage, type MeetingTarget, MeetUrl } from '@/domain';
import { readClipboard } from '@/platform/clipboard';
import { useOneAtATime } from '@/state';
import { useCommandState, usePageError, useVizezActions } from '@/workspace';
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

const kind = 'meeting';

/** What the next notes are started with, and the starting and stopping. */
export function useMeetingForm(
  bots: MeetingVizez['bots'],
  { lineId, peer, ...link }: MeetingParams,
) {
  const { carryOut, refresh } = useVizezActions('personal');
  const [typed, setTyped] = useState(link.url ?? '');
  const url = meetUrlIn(typed);
  // A person is linked only when both the line and the peer are given. The parameters set the
  // first value; later changes to them don't reach this state.
  const [target, setTarget] = useState<MeetingTarget | undefined>(
    lineId && peer ? { lineId, peer } : undefined,
  );
  const [accepted, setAccepted] = useState(false);
  const [error, setError] = usePageError();
  const { busy, run } = useOneAtATime();
  // A ref, so the request id outlives renders and a repeated start finds it. Each mounted form has
  // its own.
  const holder = useRef({ fingerprint: '', id: '' });

  const performMeetingAction = (action: () => Promise<unknown>, whatFailed: string) =>
    run(async () => {
      setError(undefined);
      try {
        await action();
        // Inside the same try, so a refresh that fails is reported like a failed action, although
        // the request may have gone through.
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
    error,
    checking: useCommandState({ kind }, 'personal') === 'checking',
    busy,
    // Does nothing while the text holds no valid link.
    start: () =>
      url &&
      performMeetingAction(
        () =>
          dispatchMeetingNotes(holder.current, { url, target, accepted }, bots, {
            newId: randomUUID,
            start(body) {
              // dispatchMeetingNotes has settled the id by the time it calls this, so the holder
              // matches the body being sent.
              const { fingerprint, id: requestId } = holder.current;
              return carryOut(
                { kind, fingerprint },
                {
                  // A repeat after a lost answer sends the same body and so the same request id.
                  send: (_, lost) => askedAgainWhenLost(() => startMeeting(body), lost),
                  // A bot under the request id proves that the start arrived, even if its answer
                  // never did.
                  foundIn: ({ meetingBots }) => meetingBots?.find(({ id }) => id === requestId),
                },
              );
            },
          }),
        'Meeting notes may not have started.',
      ),
    stop: (id: string) =>
      performMeetingAction(
        () =>
          carryOut(
            { kind, fingerprint: id },
            {
              send: (_, lost) => askedAgainWhenLost(() => stopMeeting(id), lost),
              // Gives true once nothing is left to stop: the bot is gone, is over or already has a
              // stop requested. While it still runs the result is undefined, which leaves the stop
              // unconfirmed.
              foundIn: ({ meetingBots = [] }) => {
                const bot = meetingBots.find((one) => one.id === id);
                const runs = bot && bot.stopRequestedAt === undefined && !meetingIsOver(bot);
                return runs ? undefined : true;
              },
            },
          ),
        'Meeting notes may still be running.',
      ),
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
