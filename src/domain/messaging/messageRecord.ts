import { z } from 'zod';

/** A picture or other file that came with a text. */
export const MessageAttachment = z.object({
  /** A path on the service. */
  url: z.string(),
  contentType: z.string(),
});
export type MessageAttachment = z.infer<typeof MessageAttachment>;

/** One text, sent or received on a line of the owner. */
export const MessageRecord = z.object({
  /** An outgoing text has the request id of its sender as its id. */
  id: z.string(),
  provider: z.enum(['telnyx', 'twilio']),
  lineId: z.string(),
  from: z.string(),
  to: z.string(),
  text: z.string(),
  incoming: z.boolean(),
  /** See `failedMessageStatuses`. The provider may bring new ones at any time. */
  status: z.string(),
  createdAt: z.int(),
  createdByApiKey: z.string().optional(),
  /** The provider's own id. An outgoing text has it once the provider has accepted it. */
  providerSid: z.string().optional(),
  /** Why the text failed or stayed unconfirmed: one sentence for the owner. */
  error: z.string().optional(),
  errorCode: z.string().optional(),
  /** When the service stopped waiting to hear what became of the text. */
  unconfirmedAt: z.int().optional(),
  smsDisclosureVersion: z.string().optional(),
  recipientInitiated: z.boolean().optional(),
  smsConsentEvent: z.string().optional(),
  /** The member of a shared account who sent the text. */
  senderMembershipId: z.string().optional(),
  senderLabel: z.string().optional(),
  media: z.array(MessageAttachment).optional(),
});
export type MessageRecord = z.infer<typeof MessageRecord>;

export const failedMessageStatuses: readonly string[] = [
  'failed',
  'sending_failed',
  'delivery_failed',
];

/** The statuses after which nothing more is expected. */
export const finalMessageStatuses: readonly string[] = ['delivered', ...failedMessageStatuses];
