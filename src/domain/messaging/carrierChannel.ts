/*
 * Works out which channel and conversation a synced call, message or read marker of a line belongs
 * to, and reads such contexts back when they come with a record. Building goes from the raw record
 * through the checks of carrier and address to the line, the thread and the channel, and the
 * result is decoded as a whole. Read positions take the same path, so their ids agree with the
 * context's. Reading raises the oldest form to the present one first, then checks that channel and
 * conversation are a carrier's and belong together.
 */
import { z } from 'zod';

import { isPlainObject } from '../base/plainObject';
import { decode } from '../base/record';
import { taggedError } from '../base/taggedError';
import { vizezNumberCountry } from '../calls/numberFormatting';
import { resolveCallerNumber } from '../contacts/numberResolution';
import { ChannelReadPosition } from './channelConversationRecords';
import { CarrierPeer, isWhatsAppJid, LineAssignmentId } from './channelIds';
import { Channel, ChannelConversation, RemoteThreadId } from './channelRecord';
import { ChannelSchemaVersion } from './channelSchema';
import { isCarrierThread } from './channelThread';
import { decodeStoredChannel } from './storedChannel';

/** The synced records that come through a line, and so through its carrier channel. */
export const carrierRecordKinds = ['call', 'message', 'conversation-read'] as const;
export type CarrierRecordKind = (typeof carrierRecordKinds)[number];

/** The channel and the conversation that a synced record belongs to. */
export const CarrierChannelContext = z.object({
  version: ChannelSchemaVersion,
  kind: z.enum(carrierRecordKinds),
  channel: Channel,
  conversation: ChannelConversation,
});
export type CarrierChannelContext = z.infer<typeof CarrierChannelContext>;

export const CarrierSyncRecord = CarrierChannelContext.extend({
  read: ChannelReadPosition.optional(),
});
export type CarrierSyncRecord = z.infer<typeof CarrierSyncRecord>;

/**
 * The reason "invalid" is for what can't be read, "not-admitted" for a channel, thread, provider
 * or address of another kind, and "identity" for parts that are readable but don't belong
 * together.
 */
export class CarrierChannelError extends taggedError('CarrierChannelError')<{
  reason: 'invalid' | 'not-admitted' | 'identity';
}> {}

type Fields = Readonly<Record<string, unknown>>;

/**
 * Names the field that holds the other party. A message counts as incoming only if the flag is
 * exactly true; without a flag it is outgoing and its peer is in "to".
 */
const peerField = {
  call: () => 'destination',
  'conversation-read': () => 'peer',
  message: (record: Fields) => (record.incoming === true ? 'from' : 'to'),
} satisfies Record<CarrierRecordKind, (record: Fields) => string>;

const addressFields: Record<CarrierRecordKind, readonly string[]> = {
  call: ['destination', 'lineNumber'],
  'conversation-read': ['peer'],
  message: ['from', 'to', 'lineNumber'],
};

/**
 * Looks at the line's own side as well as the peer, so a WhatsApp address in either place is
 * found.
 */
function hasWhatsAppAddress(kind: CarrierRecordKind, record: Fields): boolean {
  return addressFields[kind].some((field) => isWhatsAppJid(record[field]));
}

/** Keeps WhatsApp records from passing as records of a line. */
export function rejectCarrierJids(kind: CarrierRecordKind, record: unknown): void {
  // A value that is no object passes silently, as its form is checked only when the context is
  // built.
  if (isPlainObject(record) && hasWhatsAppAddress(kind, record)) {
    throw new CarrierChannelError({ reason: 'not-admitted' });
  }
}

/**
 * A country given by the caller goes before the one found in the record. It serves to read peers
 * that are written nationally.
 */
export function carrierChannelContext(
  kind: CarrierRecordKind,
  record: unknown,
  country?: string,
): CarrierChannelContext {
  if (!isPlainObject(record)) throw invalid();
  // Comes before the address check, so a record with a WhatsApp channel is refused as not admitted
  // even if its addresses are WhatsApp's too.
  checkCarrier(record);
  // Here the same address counts as invalid. A caller that wants "not-admitted" for it has to call
  // rejectCarrierJids first.
  if (hasWhatsAppAddress(kind, record)) throw invalid();
  const lineId = valid(decode(LineAssignmentId, record.lineId));
  const peer = record[peerField[kind](record)];
  const thread = carrierThread(peer, country ?? lineCountry(kind, record));
  const channel = carrierChannel(record.channel, lineId);
  // The parts have passed by now, but the joined conversation id has not: a long address can still
  // make it break the schema's bounds.
  return valid(
    decode(CarrierChannelContext, {
      version: 2,
      kind,
      channel,
      conversation: {
        version: 2,
        // The key of the text conversation, but an address that is no number stays as it is.
        id: JSON.stringify([lineId, thread.id]),
        channelId: channel.id,
        thread,
        participantIds: [],
      },
    }),
  );
}

function checkCarrier({ channel, provider }: Fields): void {
  if (channel !== undefined) {
    // A null channel is not undefined, so it ends up here without a source and is invalid.
    const source = isPlainObject(channel) ? channel.source : undefined;
    if (!isPlainObject(source) || typeof source.kind !== 'string') throw invalid();
    if (source.kind !== 'carrier') throw new CarrierChannelError({ reason: 'not-admitted' });
  }
  // A record without a provider passes, but null is refused like an unknown name.
  if (provider !== undefined && provider !== 'twilio' && provider !== 'telnyx') {
    throw new CarrierChannelError({ reason: 'not-admitted' });
  }
}

function lineCountry(kind: CarrierRecordKind, record: Fields): string | undefined {
  if (typeof record.lineCountry === 'string') return record.lineCountry;
  // The opposite of the peer's field: for an incoming message the line is in "to". Only messages
  // fall back on it. A call without lineCountry and lineNumber has no country.
  const ownSide = record.incoming === true ? record.to : record.from;
  const lineNumber = record.lineNumber ?? (kind === 'message' ? ownSide : undefined);
  return typeof lineNumber === 'string' ? vizezNumberCountry(lineNumber) : undefined;
}

function carrierThread(peer: unknown, country: string | undefined): RemoteThreadId {
  if (typeof peer !== 'string' || peer.trim() === '') throw invalid();
  // With GB, "020 7946 0958" becomes +442079460958. A text that doesn't resolve, such as " BANK ",
  // is kept without its outer spaces, and the kind then depends on whether the id reads as a
  // carrier peer.
  const id = resolveCallerNumber(peer, country) ?? peer.trim();
  const kind = decode(CarrierPeer, id) === undefined ? 'carrier-address' : 'carrier';
  return valid(decode(RemoteThreadId, { kind, id }));
}

function carrierChannel(stored: unknown, lineAssignmentId: LineAssignmentId): Channel {
  // The derived id depends on the line alone, as in [1,"carrier","line-1"], so records of one line
  // meet in the same channel without any lookup.
  const channel = storedChannel(
    stored ?? {
      version: 2,
      id: JSON.stringify([1, 'carrier', lineAssignmentId]),
      source: { kind: 'carrier', lineAssignmentId },
    },
  );
  const { source } = channel;
  // A stored channel may be sound in itself and still belong to another line. Without this check
  // the record would join that line's channel.
  if (source.kind !== 'carrier' || source.lineAssignmentId !== lineAssignmentId) {
    throw new CarrierChannelError({ reason: 'identity' });
  }
  return channel;
}

/** The read position of a conversation's read marker. */
export function carrierChannelRead(record: unknown): ChannelReadPosition {
  const { channel, conversation } = carrierChannelContext('conversation-read', record);
  // The cast holds because building the context has already refused anything but a plain object.
  // The two values themselves are checked by the decode below.
  const { through, idsAtThrough } = record as Fields;
  return valid(
    decode(ChannelReadPosition, {
      version: 2,
      channelId: channel.id,
      conversationId: conversation.id,
      through,
      idsAtThrough,
    }),
  );
}

/** Reads the context that came with a synced record, also in the oldest form. */
export function decodeCarrierSyncRecord(value: unknown): CarrierSyncRecord {
  if (!isPlainObject(value)) throw invalid();
  // Only version 1 is upgraded. Any other value goes to the schema as it is, and a later version
  // is refused there.
  const record = valid(
    decode(CarrierSyncRecord, value.version === 1 ? upgradedSyncRecord(value) : value),
  );
  const { channel, conversation } = record;
  // The schema admits WhatsApp channels and threads as well, so both have to be checked here.
  if (channel.source.kind !== 'carrier' || !isCarrierThread(conversation.thread)) {
    throw new CarrierChannelError({ reason: 'not-admitted' });
  }
  if (channel.id !== conversation.channelId) throw new CarrierChannelError({ reason: 'identity' });
  return record;
}

/**
 * The version has to change at every level, because the nested records carry their own. What isn't
 * named here, such as the kind, is passed on for the schema to judge, and a missing read position
 * stays missing.
 */
function upgradedSyncRecord({ channel, conversation, read, ...record }: Fields): unknown {
  if (!isPlainObject(conversation)) throw invalid();
  if (read !== undefined && !isPlainObject(read)) throw invalid();
  return {
    ...record,
    version: 2,
    channel: storedChannel(channel),
    conversation: { ...conversation, version: 2 },
    ...(read && { read: { ...read, version: 2 } }),
  };
}

function storedChannel(stored: unknown): Channel {
  // Whatever the decoder throws becomes this module's own error, so callers can rely on the
  // reason.
  try {
    return decodeStoredChannel(stored);
  } catch {
    throw invalid();
  }
}

/**
 * Turns the undefined of a failed decode into the error, which lets the calls above be nested
 * without a check after each.
 */
function valid<Value>(value: Value | undefined): Value {
  if (value === undefined) throw invalid();
  return value;
}

function invalid(): CarrierChannelError {
  return new CarrierChannelError({ reason: 'invalid' });
}
