import { publicCallRecord } from '@/domain/calls/transcript/publicCallRecord';
import type { Account } from '../account';
import { get } from '../endpoint';
import { phoneOf } from '../phone';
import { callFollowUpsOf } from './callFollowUps';
import { numbersOf } from './numbers/workspaceNumbers';
import { meetingBotsOf } from './meetings';
import { senderTermsOf } from './senderTerms';
import { settingsOf } from './settings';
import { conversationReadsOf } from './texting';

/** Everything the app shows of an account, in one answer. */
export function workspaceOf(account: Account) {
  const { calls, messages, contacts } = phoneOf(account);
  return {
    mode: 'live',
    ownerAccountId: account.id,
    ...numbersOf(account),
    calls: [...calls.values()].map((call) => publicCallRecord(call, account.name)),
    messages: [...messages.values()],
    contacts: [...contacts.values()],
    conversationReads: [...conversationReadsOf(account).values()],
    callFollowUps: [...callFollowUpsOf(account).values()],
    meetingBots: [...meetingBotsOf(account).values()],
    senderTerms: senderTermsOf(account),
    ...settingsOf(account),
  };
}

export const workspaceEndpoints = [get('/v1/workspace', ({ account }) => workspaceOf(account))];
