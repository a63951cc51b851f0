import { moveClock, resetClock } from './clock';
import { type Endpoint, get, post } from './endpoint';
import { callJoinSwitches } from './endpoints/callJoins';
import { callSwitches } from './endpoints/calls';
import { googleSwitches } from './endpoints/google';
import { meetingSwitches } from './endpoints/meetings';
import { textingSwitches } from './endpoints/texting';
import { numberSwitches } from './endpoints/numbers';
import type { Fault } from './faults';

/**
 * What tests, and whoever plays with the sandbox, can turn, below `/sandbox`. These calls carry no
 * session; one that means a person names them: `{ "account": "account-maya" }` (Maya when left out).
 */
export const switches: Endpoint[] = [
  post('/clock', ({ body }) => {
    const { ms } = body as { ms: number };
    if (ms === 0) resetClock();
    else moveClock(ms);
    return { now: Date.now() };
  }),
  post('/faults', ({ body, sandbox }) => {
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
  get('/codes', ({ query, sandbox }) => ({
    code: sandbox.codes.get(query.get('to') ?? '') ?? null,
  })),
  ...callJoinSwitches,
  ...callSwitches,
  ...numberSwitches,
  ...googleSwitches,
  ...meetingSwitches,
  ...textingSwitches,
];
