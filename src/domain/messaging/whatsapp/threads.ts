// Only a service runs this, never the app.

import type { RemoteThreadId } from '../channelRecord';

export type Thread = Pick<RemoteThreadId, 'kind' | 'id'>;

export const sameThread = (a: Thread, b: Thread): boolean => a.kind === b.kind && a.id === b.id;

export const listsThread = (threads: readonly Thread[], thread: Thread): boolean =>
  threads.some((listed) => sameThread(listed, thread));

const keyPrefixes: Partial<Record<Thread['kind'], string>> = {
  'whatsapp-phone': 'p:',
  'whatsapp-lid': 'l:',
  'whatsapp-group': 'g:',
};

/** Names a WhatsApp chat in one text. A thread of another network has no key. */
export function chatKey({ kind, id }: Thread): string | undefined {
  const prefix = keyPrefixes[kind];
  return prefix && prefix + id;
}
