/*
 * Checks when a refresh takes a shared call off the screen and when it also hangs up the phone.
 * Each row gives the service's answer, the `sid` of the leg on the device and the expected
 * outcome. The test runs one refresh over a local `shown` and `hungUp`, which stand for the app's
 * state.
 */
import { idleVoiceState } from '@/native';
import { nobodySaved } from '@/presentation';
import { record } from '@/presentation/records.fixture';
import { refreshSharedVoiceCall, type SharedCallRefresh } from './refreshSharedVoiceCall';
import type { SharedActiveCall } from './sharedActiveCall';

const call = record({ status: 'in-progress' });
const answers = (fields: object) => async () => ({ membershipId: 'me', calls: [call], ...fields });
/**
 * Rejects with a bare status, since the status alone decides: 403 withdraws the call, while 401
 * and 500 leave it.
 */
const fails = (status: number) => () => Promise.reject({ status });

test.each<[string, SharedCallRefresh['load'], string, { shown: boolean; hungUp: boolean }]>([
  ['is live', answers({}), call.id, { shown: true, hungUp: false }],
  ['can’t be read', fails(500), call.id, { shown: true, hungUp: false }],
  ['is refused for the session alone', fails(401), call.id, { shown: true, hungUp: false }],
  ['is over', answers({ calls: [record()] }), call.id, { shown: false, hungUp: true }],
  ['is gone', answers({ calls: [] }), call.id, { shown: false, hungUp: true }],
  [
    'is another membership’s',
    answers({ membershipId: 'new' }),
    call.id,
    { shown: false, hungUp: true },
  ],
  ['is refused', fails(403), call.id, { shown: false, hungUp: true }],
  [
    'is over, with another on the device',
    answers({ calls: [] }),
    'next',
    { shown: false, hungUp: false },
  ],
])('a call that %s', async (_, load, sid, outcome) => {
  const seat = { workspaceId: 'family', membershipId: 'me', owner: { names: nobodySaved } };
  let shown: SharedActiveCall | null = { ...seat, call };
  let hungUp = false;
  await refreshSharedVoiceCall({
    load,
    current: () => shown,
    // The leg is connected in every row, so `sid` alone tells whose it is. With 'next' the gone
    // call leaves the screen, but the other call's leg must not be hung up.
    getVoiceState: async () => ({ ...idleVoiceState, status: 'connected', sid }),
    endVoice: async () => (hungUp = true),
    set: (change) => (shown = change(shown)),
  });
  expect({ shown: shown !== null, hungUp }).toEqual(outcome);
});
