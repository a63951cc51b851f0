import type { LiveCallRecord } from '@/domain/calls/callRecord';
import { post } from '../endpoint';
import { livePhoneOf } from '../livePhone';
import { phoneOf, storedCall } from '../phone';

export const callEndpoints = [
  post('/v1/calls', ({ sandbox, account, body }) => livePhoneOf(sandbox, account).createCall(body)),
];

/** Brings a call into any state: `{ "callId": "…", "change": { "status": "busy" } }`. */
export const callSwitches = [
  post('/calls/change', ({ account, body }) => {
    const { callId, change } = body as { callId: string; change: Partial<LiveCallRecord> };
    const changed = { ...storedCall(account, callId), ...change };
    phoneOf(account).calls.set(callId, changed);
    return changed;
  }),
];
