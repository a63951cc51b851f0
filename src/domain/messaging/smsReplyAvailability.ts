import { z } from 'zod';

/** Whether the owner can write in a conversation now. */
export const SmsReplyAvailability = z.discriminatedUnion('_tag', [
  z.object({ _tag: z.literal('Ready') }),
  z.object({ _tag: z.literal('RecipientFirst') }),
  z.object({ _tag: z.literal('Refused'), message: z.string() }),
]);
export type SmsReplyAvailability = z.infer<typeof SmsReplyAvailability>;
