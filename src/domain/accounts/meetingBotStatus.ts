import { z } from 'zod';

/** Apart from the meeting bot's own record, because the call record carries it too. */
export const MeetingBotStatus = z.enum([
  'creating',
  'uncertain',
  'scheduled',
  'joining',
  'waiting-room',
  'in-call',
  'recording',
  'processing',
  'done',
  'fatal',
  'cancelled',
]);
export type MeetingBotStatus = z.infer<typeof MeetingBotStatus>;

export function terminalMeetingStatus(status: MeetingBotStatus): boolean {
  return status === 'done' || status === 'fatal' || status === 'cancelled';
}
