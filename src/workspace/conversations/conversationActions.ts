/*
 * Gathers what can be done with one account's texts, calls and contacts over a single
 * `ConversationRoad`. Texting comes from `messageActions` and contact saving from `saveContact`;
 * the rest is posted here, after a connection check. Answers that carry data are parsed before
 * they are returned, and changes are followed by a new read of the workspace. Follow-ups and
 * reviews handle a failed post themselves.
 */
import { z } from 'zod';
import { SmsInvitationShare, SmsReplyAvailability, type CallFollowUp } from '@/domain';
import { saveContact } from './contactSaving';
import type { ConversationRoad } from './conversationRoad';
import { messageActions } from './messageActions';

export type ConversationActions = ReturnType<typeof conversationActions>;

/**
 * An answer without a string `text` makes `translate` reject instead of giving undefined.
 */
const Translation = z.object({ text: z.string() });

/** `reportedReviews` are the calls that the service already knows to be reviewed. */
export function conversationActions(road: ConversationRoad, reportedReviews: Set<string>) {
  const send = async (path: string, body: object) => {
    road.requireConnection();
    return road.post(path, body);
  };
  // A failed post rejects at once and skips the read.
  const change = async (path: string, body: object) => {
    await send(path, body);
    await road.refresh();
  };

  return {
    ...messageActions(road),
    checkSmsReply: async (to: string, lineId: string) =>
      SmsReplyAvailability.parse(await send('/v1/sms/reply-status', { to, lineId })),
    shareSmsInvitation: async (lineId: string, senderName: string) =>
      SmsInvitationShare.parse(await send('/v1/sms/invitations', { lineId, senderName })),
    markConversationRead: (lineId: string, peer: string, messageIds: readonly string[]) =>
      change('/v1/conversations/read', { lineId, peer, messageIds }),

    async saveCallFollowUp(
      callId: string,
      text: string,
      status: CallFollowUp['status'],
      expectedRevision: number,
    ) {
      road.requireConnection();
      try {
        await road.post('/v1/calls/follow-up', { callId, text, status, expectedRevision });
      } catch (error) {
        // After a conflict the next try needs the newer revision.
        await road.refresh().catch(() => {});
        const stored = road.latest()?.callFollowUps?.find((one) => one.callId === callId);
        // With `expectedRevision` 4, the same text and status at revision 5 count as saved. At
        // revision 4 they were there before, and other words at 5 are someone else's change, so
        // both rethrow, as does a follow-up that isn't found.
        const asAsked = stored?.text === text.trim() && stored.status === status;
        // Only the answer was lost.
        if (!asAsked || stored.revision <= expectedRevision) throw error;
        return;
      }
      await road.refresh();
    },

    async markCallReviewed(callId: string) {
      if (reportedReviews.has(callId)) return;
      // Marked before the request is awaited, so that an overlapping call sends no second one.
      reportedReviews.add(callId);
      try {
        await send(callPath(callId, 'review'), {});
      } catch (error) {
        reportedReviews.delete(callId);
        throw error;
      }
    },

    deleteCallAudio: (callId: string) => change(callPath(callId, 'recording/delete'), {}),
    translate: async (text: string, language = 'English') =>
      Translation.parse(await send('/v1/translate', { text, language })).text,

    addContact: (name: string, number: string, note?: string) =>
      saveContact(road, name, number, note),
  };
}

/**
 * Only the id is encoded, so a slash in it can't add a segment: `a/b` becomes `a%2Fb`. The slash
 * in `recording/delete` has to stay.
 */
function callPath(callId: string, rest: string): string {
  return `/v1/calls/${encodeURIComponent(callId)}/${rest}`;
}
