/*
 * Runs the dispatch of a direct call against stub steps that only write their names into a list,
 * and compares that list and the outcome with a table. A case can make steps throw, choose the
 * state that the phone reports, or name the step after which the session is closed or the call is
 * canceled. The order of the names shows which cleanup follows which failure, and that the device
 * is released last.
 */
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import type { VoiceState } from '@/native';
import { leg } from '@/native/voiceState.fixture';
import { answered } from '../steps.fixture';
import { dispatchDirectVoiceCall } from './dispatchDirectVoiceCall';

const ENDED = 'The call ended before it connected. You can try again.';
const UNCONFIRMED = expect.stringContaining('could not confirm that this call ended');
const CREATED = 'microphone hold place create';

/**
 * What a case leaves out goes well: no step throws, the session stays open, nobody cancels, and
 * the service returns a direct call.
 */
type Case = {
  fails?: Record<string, Error>;
  state?: VoiceState;
  mode?: 'delegate';
  /** The step during which the session is closed, and that during which the owner ends the call. */
  closedAt?: string;
  canceledAt?: string;
};

const broken = new Error('broken');

// The third column lists the steps in order, without the release. The fourth is the id of the
// returned call or the message of the error, or a matcher for it.
test.each<[string, Case, string, unknown]>([
  ['connects', {}, `${CREATED} connect connected`, 'a'],
  ['has no microphone', { fails: { microphone: broken } }, 'microphone', 'broken'],
  ['cannot be placed', { fails: { place: broken } }, 'microphone hold place', 'broken'],
  ['loses its session early', { closedAt: 'place' }, 'microphone hold place withdraw', 'closed'],
  [
    'is not created',
    { fails: { create: broken, withdraw: new Error() } },
    `${CREATED} withdraw`,
    'broken',
  ],
  ['loses its session late', { closedAt: 'create' }, `${CREATED} withdraw end`, 'closed'],
  ['goes to the assistant', { mode: 'delegate' }, `${CREATED} withdraw`, 'a'],
  ['is not admitted', { fails: { connect: broken } }, `${CREATED} connect withdraw end`, 'broken'],
  [
    'is not admitted, and unknown to the service',
    { fails: { connect: broken, end: answered(404) } },
    `${CREATED} connect withdraw end`,
    'broken',
  ],
  [
    'is not admitted, and cannot be ended',
    { fails: { connect: broken, end: answered(503) } },
    `${CREATED} connect withdraw end`,
    UNCONFIRMED,
  ],
  [
    'fails',
    { state: leg('failed') },
    `${CREATED} connect withdraw end`,
    'Zandle could not connect the call.',
  ],
  ['is over at once', { state: leg('ended') }, `${CREATED} connect terminated end`, ENDED],
  ['is ended by the owner', { canceledAt: 'connect' }, `${CREATED} connect connected`, ENDED],
  [
    'fails as the owner ends it',
    { canceledAt: 'connect', fails: { connect: broken } },
    `${CREATED} connect withdraw end`,
    ENDED,
  ],
  [
    'connects with an error',
    { state: leg('connected', { sid: 'a', error: 'No echo control.' }) },
    `${CREATED} connect connected`,
    'No echo control.',
  ],
])('a call that %s, and frees the device', async (_, given, steps, outcome) => {
  const done: string[] = [];
  const step = (name: string) => async () => {
    // Noted before it throws, so a failing step is still listed: a broken `place` gives
    // "microphone hold place".
    done.push(name);
    if (given.fails?.[name]) throw given.fails[name];
  };
  const lease = {
    token: 'token',
    assertCurrent() {
      // Closed from the named step onwards. With `create`, the check after `place` still passes
      // and the one after `create` throws, so the call exists by then and has to be ended.
      if (done.includes(given.closedAt!)) throw new Error('closed');
    },
    connect: (operation: (token: string) => Promise<void>) => operation('token'),
    release: () => done.push('release'),
  };
  const result = await dispatchDirectVoiceCall({
    prepare: () => step('hold')().then(() => lease),
    authorizeMicrophone: step('microphone'),
    isCanceled: () => done.includes(given.canceledAt!),
    // Withdrawing may fail too. In "is not created" it throws an error of its own, and the outcome
    // must still be "broken".
    place: () => step('place')().then(() => ({ failed: step('withdraw') })),
    create: () =>
      step('create')().then(() => exampleCall({ id: 'a', mode: given.mode ?? 'direct' })),
    connect: step('connect'),
    getState: async () => given.state ?? leg('connecting', { sid: 'a' }),
    onConnected: step('connected'),
    onTerminated: step('terminated'),
    endCreated: step('end'),
  }).then(
    ({ id }) => id,
    ({ message }) => message,
  );
  // A refused microphone stops the dispatch before there is a lease, so no release is expected
  // there.
  const freed = steps.includes('hold') ? `${steps} release` : steps;
  expect([done.join(' '), result]).toEqual([freed, outcome]);
});
