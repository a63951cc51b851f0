// Only a service runs this, never the app.

import { z } from 'zod';
import { taggedError } from '../../base/taggedError';
import { LiveCallRecord } from '../../calls/callRecord';
import { callStatuses } from '../../calls/callStatuses';

// These name every field that ChatGPT may see; decoding drops the others.

export const ChatGPTLine = z.object({
  id: z.string(),
  number: z.string(),
  label: z.string(),
  country: z.string(),
  voice: z.boolean(),
  sms: z.boolean(),
  inbound: z.boolean(),
});

/** An open request that the owner join the call. */
export const ChatGPTNeedsYou = z.object({
  requestId: z.string(),
  reason: z.string(),
  expiresAt: z.number(),
});
export type ChatGPTNeedsYou = z.infer<typeof ChatGPTNeedsYou>;

export const ChatGPTCall = LiveCallRecord.pick({
  id: true,
  lineId: true,
  destination: true,
  name: true,
  direction: true,
  mode: true,
  createdAt: true,
  durationSeconds: true,
  maxDurationSeconds: true,
  summary: true,
  transcript: true,
  capture: true,
  objective: true,
}).extend({ status: z.enum(callStatuses), needsYou: ChatGPTNeedsYou.optional() });
export type ChatGPTCall = z.infer<typeof ChatGPTCall>;

export const ChatGPTMessage = z.object({
  id: z.string(),
  lineId: z.string(),
  to: z.string(),
  from: z.string(),
  text: z.string(),
  status: z.string(),
  incoming: z.boolean(),
  createdAt: z.number(),
});

export const ChatGPTWorkspaceData = z.object({
  ownerAccountId: z.string().min(1),
  lines: z.array(ChatGPTLine),
  calls: z.array(ChatGPTCall),
  messages: z.array(ChatGPTMessage),
  /** The assistant calls that were placed through this link. */
  controllableCallIds: z.array(z.string()),
  serviceIssue: z.string().optional(),
});
export type ChatGPTWorkspaceData = z.infer<typeof ChatGPTWorkspaceData>;

export class ChatGPTWorkspaceUnavailable extends taggedError('ChatGPTWorkspaceUnavailable')<{
  message: string;
}> {}
