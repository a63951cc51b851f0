/*
 * Builds records for tests from full defaults, so that a test names only the fields it is about.
 * Single calls and whole conversations go through the real projections, so tests see what those
 * make of the records. The default call and text share one peer, one line and one moment.
 */
import type { MessageRecord, OwnerContactReplica } from '@/domain';
import type { MarkedCall } from './calls/droppedCalls';
import { type PresentedCall, presentVizezCalls } from './calls/presentedCall';
import { projectConversations } from './conversations/projectConversations';

export const ana = '+12025550123';
export const ben = '+12025550188';
export const work = { id: 'line-1', label: 'Work', number: '+14155550100', country: 'US' };
export const london = { id: 'line-2', label: '', number: '+442079460100', country: 'GB' };

/** When the calls and texts of these tests are made, unless they say otherwise. */
export const noon = new Date(2026, 2, 4, 12).getTime();

export type CallFields = Partial<MarkedCall>;

/** A minute's call from Ana that the owner took. */
export function record(fields: CallFields = {}): MarkedCall {
  // The fields are spread last, so one that is given as undefined still replaces its default.
  return {
    id: 'call-1',
    lineId: work.id,
    destination: ana,
    name: ana,
    direction: 'incoming',
    mode: 'direct',
    status: 'completed',
    createdAt: noon,
    durationSeconds: 60,
    maxDurationSeconds: 3600,
    summary: '',
    transcript: '',
    capture: true,
    ...fields,
  };
}

/**
 * The moment handed to the presentation stays noon, even when the fields give another `createdAt`.
 */
export function call(fields?: CallFields): PresentedCall {
  const [presented] = presentVizezCalls(
    [record(fields)],
    [work, london],
    undefined,
    undefined,
    undefined,
    noon,
  );
  return presented!;
}

/** A text from Ana, or to her when it is not `incoming`. */
export function text(fields: Partial<MessageRecord> & { peer?: string } = {}): MessageRecord {
  // `peer` is no field of a message, so it is taken out before the rest is spread. With `incoming:
  // false` and no peer, the text goes from the work number to Ana as 'sent'.
  const { peer = ana, incoming = true, ...rest } = fields;
  return {
    id: 'text-1',
    provider: 'telnyx',
    lineId: work.id,
    from: incoming ? peer : work.number,
    to: incoming ? work.number : peer,
    text: 'Hello',
    incoming,
    status: incoming ? 'received' : 'sent',
    createdAt: noon,
    ...rest,
  };
}

export function contact(name: string, fields?: Partial<OwnerContactReplica>): OwnerContactReplica {
  // Names that differ only in case get the same id unless the fields give one.
  return { id: name.toLowerCase(), name, detail: '', source: 'vizez', ...fields };
}

export function conversation(history: MessageRecord[], calls: PresentedCall[] = []) {
  // Only the first conversation is given back, so pass events that belong together.
  return projectConversations({ history, calls, contactNames: new Map() })[0]!;
}

/** What a caller said, by field; `null` for what they declined to say. */
export function intake(said: Record<string, string | null>, rest: object = {}) {
  // `{ name: 'Ana', reason: null }` becomes `{ name: { value: 'Ana' }, reason: { declined: true }
  // }`. An empty string stays a value.
  const entries = Object.entries(said).map(([field, value]) => [
    field,
    value === null ? { declined: true } : { value },
  ]);
  return { status: 'submitted', updatedAt: noon, fields: Object.fromEntries(entries), ...rest };
}

export const playable = { status: 'ready', playbackUrl: '/audio' } as const;
export const assistantOn = { assistantJoined: true, assistantStatus: 'active' } as const;
