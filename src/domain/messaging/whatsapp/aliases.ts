// Only a service runs this, never the app.

import { z } from 'zod';
import { decode } from '../../base/record';
import { taggedError } from '../../base/taggedError';
import { WhatsAppParticipantId } from '../channelEvent';
import {
  ConnectedAccountId,
  ConversationId,
  SourcePersonId,
  WhatsAppGroupId,
  WhatsAppLid,
  WhatsAppVizezJid,
} from '../channelIds';
import { ChannelSchemaVersion } from '../channelSchema';
import { listsThread, sameThread } from './threads';

// One person reaches an account by number or by LID; aliases make both one conversation.

export const WhatsAppThread = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('whatsapp-phone'), id: WhatsAppVizezJid }),
  z.object({ kind: z.literal('whatsapp-lid'), id: WhatsAppLid }),
  z.object({ kind: z.literal('whatsapp-group'), id: WhatsAppGroupId }),
]);
export type WhatsAppThread = z.infer<typeof WhatsAppThread>;

export const ChannelConversationAlias = z.object({
  version: ChannelSchemaVersion,
  accountId: ConnectedAccountId,
  thread: WhatsAppThread,
  conversationId: ConversationId,
});
export type ChannelConversationAlias = z.infer<typeof ChannelConversationAlias>;

/** The protocol's own word that two addresses are one user. */
export const AuthoritativePnLid = z.object({
  kind: z.literal('protocol-pn-lid'),
  vizez: WhatsAppVizezJid,
  lid: WhatsAppLid,
});
export type AuthoritativePnLid = z.infer<typeof AuthoritativePnLid>;

export const ChannelParticipantAlias = z.object({
  version: ChannelSchemaVersion,
  accountId: ConnectedAccountId,
  participant: WhatsAppParticipantId,
  participantId: SourcePersonId,
});
export type ChannelParticipantAlias = z.infer<typeof ChannelParticipantAlias>;

export class ChannelAliasError extends taggedError('ChannelAliasError')<{
  reason: 'invalid' | 'evidence' | 'conflict' | 'missing';
}> {}

/**
 * The return type never lets callers write "value ?? refuse(...)" and go on with a value that is
 * known to exist.
 */
function refuse(reason: ChannelAliasError['reason']): never {
  throw new ChannelAliasError({ reason });
}

/**
 * A JSON array keeps the parts apart whatever characters they contain. It has four parts and a
 * participant key has three, so the two kinds of key cannot collide. The leading 2 is the version
 * written into the aliases.
 */
export const channelAliasKey = (accountId: string, { kind, id }: WhatsAppThread): string =>
  JSON.stringify([2, accountId, kind, id]);

export const participantAliasKey = (accountId: string, participant: string): string =>
  JSON.stringify([2, accountId, participant]);

/** A stored value that is filed under another key is no alias. */
export function decodeConversationAlias(value: unknown, accountId: string, thread: WhatsAppThread) {
  // A value that fails to decode takes the same way out as a misfiled one, so callers see
  // undefined for both.
  const alias = decode(ChannelConversationAlias, value);
  return alias?.accountId === accountId && sameThread(alias.thread, thread) ? alias : undefined;
}

export function decodeParticipantAlias(value: unknown, accountId: string, participant: string) {
  const alias = decode(ChannelParticipantAlias, value);
  return alias?.accountId === accountId && alias.participant === participant ? alias : undefined;
}

/** The threads whose aliases are to be looked up. */
export function conversationAliasThreads(
  thread: WhatsAppThread,
  evidence?: AuthoritativePnLid,
): WhatsAppThread[] {
  // The asked thread is always first, which resolveChannelAlias relies on. With evidence it may
  // appear a second time among the stated addresses.
  if (!evidence) return [thread];
  return [
    thread,
    { kind: 'whatsapp-phone', id: evidence.vizez },
    { kind: 'whatsapp-lid', id: evidence.lid },
  ];
}

/**
 * mintedId may be left out to ask only for a known conversation; if none is known, the answer is
 * then the refusal 'missing'.
 */
const ConversationQuestion = z.object({
  accountId: ConnectedAccountId,
  thread: WhatsAppThread,
  aliases: z.array(ChannelConversationAlias),
  evidence: AuthoritativePnLid.optional(),
  mintedId: ConversationId.optional(),
});

/** A thread's conversation, and the aliases to store for all its addresses. */
export function resolveChannelAlias(input: unknown) {
  const { accountId, thread, aliases, evidence, mintedId } =
    decode(ConversationQuestion, input) ?? refuse('invalid');
  // Skips the asked thread itself, so stated is empty when there is no evidence.
  const [, ...stated] = conversationAliasThreads(thread, evidence);
  // Evidence about two other addresses proves nothing about this thread, and would otherwise tie
  // it to a stranger's conversation.
  if (evidence && !listsThread(stated, thread)) refuse('evidence');
  // Removes the repeat, so each address gets one alias: the asked thread, then the other address.
  const threads = [thread, ...stated.filter((other) => !sameThread(other, thread))];

  // Aliases of other accounts or threads are ignored rather than refused, so the input may hold
  // more than is needed.
  const known = aliases
    .filter((alias) => alias.accountId === accountId && listsThread(threads, alias.thread))
    .map((alias) => alias.conversationId);
  // A stored conversation wins over the minted one, so a caller has to go on with the returned id
  // and not with its own mintedId.
  const conversationId = theOne(known) ?? mintedId ?? refuse('missing');
  // Every address gets an alias, also one that had it already, so a later lookup by either address
  // finds the conversation without evidence.
  return {
    conversationId,
    aliases: threads.map((address): ChannelConversationAlias => ({
      version: 2,
      accountId,
      thread: address,
      conversationId,
    })),
  };
}

const ParticipantQuestion = z.object({
  accountId: ConnectedAccountId,
  evidence: AuthoritativePnLid,
  aliases: z.array(ChannelParticipantAlias),
  mintedId: SourcePersonId,
});

/**
 * Works like resolveChannelAlias, but evidence and mintedId are required, so it never refuses with
 * 'missing'. The result holds two aliases, the number's first and then the LID's, both with the
 * same participantId.
 */
export function resolveParticipantAliases(input: unknown): ChannelParticipantAlias[] {
  const { accountId, evidence, aliases, mintedId } =
    decode(ParticipantQuestion, input) ?? refuse('invalid');
  const addresses = [evidence.vizez, evidence.lid];
  // Participants are compared by address alone, without a kind as threads have.
  const known = aliases
    .filter((alias) => alias.accountId === accountId && addresses.includes(alias.participant))
    .map((alias) => alias.participantId);
  const participantId = theOne(known) ?? mintedId;
  return addresses.map((participant) => ({ version: 2, accountId, participant, participantId }));
}

/**
 * No ids give undefined, which lets the caller fall back on a minted id. Repeats count once: 'one'
 * twice gives 'one', but 'one' and 'two' refuse, as choosing either would silently merge two
 * histories.
 */
function theOne<Id>(ids: Id[]): Id | undefined {
  return new Set(ids).size > 1 ? refuse('conflict') : ids[0];
}
