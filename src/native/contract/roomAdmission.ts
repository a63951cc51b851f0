import { z } from 'zod';
import type { LiveCallRecord } from '@/domain';

/** The service lets this device into a call's room. Further fields are the module's and pass through. */
export const RoomAdmission = z.looseObject({
  callId: z.string(),
  generation: z.number(),
  participantIdentity: z.string(),
  media: z.looseObject({ backend: z.string() }),
  initialMuted: z.boolean().optional(),
});
export type RoomAdmission = z.infer<typeof RoomAdmission>;

/** The invitations that the service has ended, so that the phone stops ringing for them. */
export type EndedInvitations = {
  accountId: string;
  calls: {
    id: string;
    generation: number;
    endedInvitations: NonNullable<LiveCallRecord['roomInvitationEnds']>;
  }[];
};
