/*
 * Lists the calls that steer a sandbox from outside: they move the clock, plan faults, cut or mute
 * streams and look up texted codes, joined by the switches that other modules bring. `Sandbox`
 * cuts `/sandbox` off the path, takes the first entry that fits and passes it the parsed body, the
 * query and itself. What a handler returns becomes the JSON answer. Faults and streams belong to
 * that one sandbox, while the clock is moved for the whole process.
 */
import { moveClock, resetClock } from './clock';
import { type DemoOptions, fillDemo } from './demo';
import { type Endpoint, get, post } from './endpoint';
import { callSwitches } from './endpoints/calls';
import { assistantModelSwitches } from './endpoints/assistantModels';
import { contactSwitches } from './endpoints/contacts';
import { syncSwitches } from './endpoints/sync';
import { workspaceSwitches } from './endpoints/workspace';
import { googleSwitches } from './endpoints/google';
import { meetingSwitches } from './endpoints/meetings';
import { senderTermsSwitch } from './endpoints/senderTerms';
import { recordingNoticeSwitch } from './endpoints/settings';
import { textingSwitches } from './endpoints/texting';
import { numberSwitches } from './endpoints/numbers';
import { channelUpdateSwitch } from './channelUpdate';
import { limitsSwitch } from './limits';
import { qaGrantSwitch } from './qaGrants';
import { releaseSwitch } from './releases';
import type { Fault } from './faults';

/**
 * What tests, and whoever plays with the sandbox, can turn, below `/sandbox`. These calls carry no
 * session; one that means a person names them by id or by sign-in number:
 * `{ "account": "account-jonas" }` (Maya when left out).
 */
export const switches: Endpoint[] = [
  post('/clock', ({ body }) => {
    // Zero means back to real time, not a move by nothing.
    const { ms } = body as { ms: number };
    if (ms === 0) resetClock();
    else moveClock(ms);
    return { now: Date.now() };
  }),
  post('/demo', ({ body, sandbox }) => fillDemo(sandbox, body as DemoOptions | undefined)),
  limitsSwitch,
  releaseSwitch,
  channelUpdateSwitch,
  qaGrantSwitch,
  senderTermsSwitch,
  recordingNoticeSwitch,
  post('/faults', ({ body, sandbox }) => {
    // The planned path leaves out `/vizez-api`, as in `/v1/nowhere`, because faults are matched
    // after that prefix is cut off.
    sandbox.faults.plan(body as Fault);
    return {};
  }),
  post('/faults/clear', ({ sandbox }) => {
    sandbox.faults.clear();
    return {};
  }),
  post('/streams/cut', ({ sandbox }) => {
    sandbox.streams.cut();
    return {};
  }),
  post('/streams/mute', ({ body, sandbox }) => {
    // A call without a body mutes; only `{ "muted": false }` lets the streams speak again.
    sandbox.streams.muted = (body as { muted?: boolean } | undefined)?.muted ?? true;
    return {};
  }),
  get('/codes', ({ query, sandbox }) => ({
    code: sandbox.codes.get(query.get('to') ?? '') ?? null,
  })),
  ...callSwitches,
  ...numberSwitches,
  ...assistantModelSwitches,
  ...contactSwitches,
  ...syncSwitches,
  ...workspaceSwitches,
  ...googleSwitches,
  ...meetingSwitches,
  ...textingSwitches,
];
