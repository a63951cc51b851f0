/*
 * Keeps the sandbox's call records within reach of the app and of tests. The app's endpoint places
 * a call through the account's live phone, while the switches make a caller ring in or force a
 * call into another state. Both switches write to the `calls` map of the account's phone, under
 * the call's id.
 */
import { randomUUID } from 'node:crypto';
import { defaultCallHardLimitSeconds } from '@/domain/calls/callLimits';
import type { LiveCallRecord } from '@/domain/calls/callRecord';
import { refused } from '@/domain/calls/liveError';
import { post } from '../endpoint';
import { livePhoneOf } from '../livePhone';
import { phoneOf, storedCall } from '../phone';

export const callEndpoints = [
  post('/v1/calls', ({ sandbox, account, body }) => livePhoneOf(sandbox, account).createCall(body)),
];

export const callSwitches = [
  /** Somebody calls: `{ "from": "+12025550119" }`. The app's phone is rung by `zandlePhone.ring`. */
  post('/calls/ring', ({ account, body }) => {
    // Without a `lineId` the first line in the map is rung. An account without lines leaves it
    // undefined, which ends in the 404 below.
    const { from, lineId = [...phoneOf(account).lines.keys()][0] } = body as {
      from: string;
      lineId?: string;
    };
    if (!lineId) throw refused(404, 'There is no line to ring.');
    const call: LiveCallRecord = {
      id: randomUUID(),
      lineId,
      destination: from,
      name: 'Caller',
      direction: 'incoming',
      mode: 'direct',
      status: 'ringing',
      createdAt: Date.now(),
      durationSeconds: 0,
      maxDurationSeconds: defaultCallHardLimitSeconds,
      summary: '',
      transcript: '',
      capture: false,
    };
    phoneOf(account).calls.set(call.id, call);
    return call;
  }),
  /** Brings a call into any state: `{ "callId": "…", "change": { "status": "busy" } }`. */
  post('/calls/change', ({ account, body }) => {
    const { callId, change } = body as { callId: string; change: Partial<LiveCallRecord> };
    // The change is spread last, so its fields win over the stored ones, and the stored record
    // itself is not altered but replaced by a new object.
    const changed = { ...storedCall(account, callId), ...change };
    phoneOf(account).calls.set(callId, changed);
    return changed;
  }),
];
