import type { MessageRecord } from './messageRecord';

export const line = '+14155550100';
export const peer = '+14155550199';

/** A text that the line sent and the provider passed on, unless told otherwise. */
export function outgoing(fields: Partial<MessageRecord> = {}): MessageRecord {
  return {
    id: 'request-1',
    provider: 'telnyx',
    lineId: 'line-1',
    from: line,
    to: peer,
    text: 'Hello',
    incoming: false,
    status: 'sent',
    createdAt: 100,
    providerSid: 'sid-1',
    ...fields,
  };
}

export function incoming(fields: Partial<MessageRecord> = {}): MessageRecord {
  return outgoing({
    id: 'telnyx_sid-1',
    from: peer,
    to: line,
    incoming: true,
    status: 'received',
    ...fields,
  });
}
