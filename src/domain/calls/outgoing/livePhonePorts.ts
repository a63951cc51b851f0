import type { MessageRecord } from '../../messaging/messageRecord';
import type { SmsClaimStore, SmsRoute } from '../../messaging/smsReply';
import type { LiveCallRecord } from '../callRecord';
import type { ChannelResolver } from './callInput';

/** What the service hands the live phone of one account. */

export type LivePhoneLine = {
  id: string;
  number: string;
  country: string;
  voice: boolean;
  sms: boolean;
};

/** What stands under a request id: the record of the request that came first. */
export type RequestClaim<Stored> = {
  fresh: boolean;
  value: Stored;
  /** What the first request asked for, where the store keeps it. */
  fingerprint?: string;
};

/** Answers at once, so that nothing comes between reading a record and writing it. */
export interface LivePhoneStore extends SmsClaimStore<RequestClaim<MessageRecord>> {
  calls(): readonly LiveCallRecord[];
  putCall(call: LiveCallRecord): void;
  putMessage(message: MessageRecord): void;
  claim(
    requestId: string,
    kind: 'call',
    fingerprint: string,
    call: LiveCallRecord,
  ): RequestClaim<LiveCallRecord>;
  claim(
    requestId: string,
    kind: 'message',
    fingerprint: string,
    message: MessageRecord,
  ): RequestClaim<MessageRecord>;
}

/** What the carrier answers once it has taken a call or text. */
export type CarrierReceipt = { sid: string; status: string };

export interface LivePhoneProviders {
  lines(): Promise<readonly LivePhoneLine[]>;
  /** Has the carrier place a call that the assistant runs. */
  delegate(call: LiveCallRecord): Promise<CarrierReceipt>;
  send(message: MessageRecord): Promise<CarrierReceipt>;
  smsRoute?(number: string): Promise<SmsRoute>;
}

/** Present when calls run through media rooms. */
export interface CallRoomPort {
  resolveChannel?: ChannelResolver<LivePhoneLine>;
  reserve(call: LiveCallRecord): LiveCallRecord | Promise<LiveCallRecord>;
  /** Gives the call in the form the requester gets. */
  dispatch(call: LiveCallRecord): Promise<LiveCallRecord>;
}

/** Completes to let an action of the account through, and fails to refuse it. */
export type UsageAdmission = (action: {
  operation: 'call' | 'message';
  destination: string;
  requestId: string;
  fingerprint: string;
}) => Promise<void>;

export type RequestApiKey = {
  id: string;
  /** False once the key has been revoked. */
  working(): boolean;
};
