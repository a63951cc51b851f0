import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { z } from 'zod';
import type { MessageAttachment } from '@/domain/messaging/messageRecord';
import { type Account, perAccount } from '../account';
import { melody } from './wav';

/** What can come with a text. "broken" calls itself a picture and is none. */
export const AttachmentName = z.enum(['lake', 'cake', 'print', 'broken', 'voice-note']);
export type AttachmentName = z.infer<typeof AttachmentName>;

/** By the id of their text. */
const attachedTo = perAccount(() => new Map<string, readonly AttachmentName[]>());

/** Keeps files for a text, and gives what its record says of them. */
export function attach(
  account: Account,
  messageId: string,
  names: readonly AttachmentName[] = [],
): { media?: MessageAttachment[] } {
  if (names.length === 0) return {};
  attachedTo(account).set(messageId, names);
  const path = `/v1/messages/${encodeURIComponent(messageId)}/media`;
  return {
    media: names.map((name, index) => ({ url: `${path}/${index}`, contentType: typeOf(name) })),
  };
}

export function attachedFile(account: Account, messageId: string, index: number) {
  const name = attachedTo(account).get(messageId)?.[index];
  return name && { type: typeOf(name), file: fileOf(name) };
}

function typeOf(name: AttachmentName): string {
  return name === 'voice-note' ? 'audio/wav' : 'image/jpeg';
}

function fileOf(name: AttachmentName): Buffer<ArrayBuffer> {
  if (name === 'voice-note') return melody([392, 392, 440, 392, 523, 494], 500);
  if (name === 'broken') return Buffer.from('This picture was lost on its way.');
  return Buffer.from(readFileSync(join(__dirname, `${name}.jpg`)));
}
