/*
 * Talks to the meetings service and decides under which id a start goes out. The caller keeps one
 * holder and passes it to dispatchMeetingNotes for each start; the bots passed along tell whether
 * its id is used up.
 */
import { z } from 'zod';
import { request, requestSchema } from '@/api';
import { MeetingBotStatus, type MeetingTarget } from '@/domain';
import { type Meeting, meetingIsOver } from './meetingHistory';

const MeetingExtras = z.object({
  /** By meeting id. */
  titles: z.record(z.string(), z.string()).optional(),
  /** Numbers that notes may not be saved with. */
  excludedCellNumbers: z.array(z.string()).optional(),
});
export type MeetingExtras = z.infer<typeof MeetingExtras>;

const StartedMeeting = z.object({ status: MeetingBotStatus });

export const readMeetingExtras = () => requestSchema('/v1/meetings', MeetingExtras);
export const startMeeting = (body: object) =>
  requestSchema('/v1/meetings/start', StartedMeeting, body);
export const stopMeeting = (id: string) => request('/v1/meetings/stop', { id });

/** The last start. Repeated, it goes out under the same id, so that no second bot joins. */
export type RequestHolder = { fingerprint: string; id: string };

export async function dispatchMeetingNotes(
  holder: RequestHolder,
  { url, target, accepted }: { url: string; target?: MeetingTarget; accepted: boolean },
  bots: readonly Pick<Meeting, 'id' | 'status'>[],
  { newId, start }: { newId(): string; start: typeof startMeeting },
): Promise<void> {
  const fingerprint = JSON.stringify([url, target]);
  const isSpent = bots.some((bot) => bot.id === holder.id && meetingIsOver(bot));
  if (isSpent || holder.fingerprint !== fingerprint) {
    // Changed in place before the request goes out, so a start that throws leaves its id behind
    // for the repeat.
    Object.assign(holder, { fingerprint, id: newId() });
  }
  const answer = await start({
    requestId: holder.id,
    platform: 'google-meet',
    meetingUrl: url,
    ...(target && { target }),
    disclosureAccepted: accepted,
  });
  // A meeting that is over by its first answer uses up the id; the same link then gets a new one.
  if (meetingIsOver(answer)) holder.fingerprint = '';
}
