/*
 * Saves one follow-up per call, stored by call id so that a later save replaces the earlier one.
 * The domain function checks the raw body against the account's calls and the follow-up already
 * held; a refusal leaves the records untouched.
 */
import { type CallFollowUp, saveCallFollowUp } from '@/domain/calls/callFollowUp';
import { perAccount } from '../account';
import { post } from '../endpoint';
import { phoneOf } from '../phone';
import { Records } from '../records';

/** By the call they belong to. */
export const callFollowUpsOf = perAccount(() => new Records<CallFollowUp>());

export const callFollowUpEndpoints = [
  post('/v1/calls/follow-up', ({ account, body }) => {
    const followUps = callFollowUpsOf(account);
    const { callId } = (body ?? {}) as { callId?: string };
    const calls = [...phoneOf(account).calls.values()];
    const followUp = saveCallFollowUp(body, calls, followUps.get(callId ?? ''), Date.now());
    followUps.set(followUp.callId, followUp);
    return followUp;
  }),
];
