import { z } from 'zod';
import {
  CallerContactSaveFailed,
  failureMessage,
  SmsInvitationShare,
  SmsReplyAvailability,
  type CallFollowUp,
} from '@/domain';
import type { ConversationRoad } from './conversationRoad';
import { messageActions } from './messageActions';

export type ConversationActions = ReturnType<typeof conversationActions>;

const Translation = z.object({ text: z.string() });

/** `reportedReviews` are the calls that the service already knows to be reviewed. */
export function conversationActions(road: ConversationRoad, reportedReviews: Set<string>) {
  const send = async (path: string, body: object) => {
    road.requireConnection();
    return road.post(path, body);
  };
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
        const asAsked = stored?.text === text.trim() && stored.status === status;
        // Only the answer was lost.
        if (!asAsked || stored.revision <= expectedRevision) throw error;
        return;
      }
      await road.refresh();
    },

    async markCallReviewed(callId: string) {
      if (reportedReviews.has(callId)) return;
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

    async addContact(name: string, number: string, note?: string) {
      authorizeCallerContactSave(road.requireConnection);
      await saveContactMutation(
        () => road.post('/v1/contacts', { name, number, note }),
        road.refresh,
      );
    },
  };
}

function callPath(callId: string, rest: string): string {
  return `/v1/calls/${encodeURIComponent(callId)}/${rest}`;
}

/** A refusal before anything was sent is certain, which a failed request is not. */
export function authorizeCallerContactSave(check: () => void): void {
  try {
    check();
  } catch (error) {
    const message = failureMessage(error, 'Review your access before trying again.');
    throw new CallerContactSaveFailed({ outcome: 'rejected', message });
  }
}

/** A saved contact stays saved when the read after it fails. */
async function saveContactMutation(save: () => Promise<unknown>, refresh: () => Promise<unknown>) {
  await save();
  refresh().catch(() => {});
}
