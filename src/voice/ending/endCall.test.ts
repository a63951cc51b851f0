/*
 * Runs `endCall` with a real call tracker, while the device's leg, its voice state and the
 * requests are mocked. A case sets what the screen has drawn and what the tracker holds by now,
 * presses End, and compares the hang-ups and the posted ends. Fake timers bring the retry of a
 * failed end without a real wait.
 */
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import type { ActiveCall } from '@/native';
import { leg } from '@/native/voiceState.fixture';
import { post } from '../callRequests';
import type { CallActionContext } from '../context';
import { endVoice } from '../device/voiceLeg';
import { getVoiceState } from '../device/voiceStore';
import { answered, pass } from '../steps.fixture';
import { provisionalVoiceCall } from '../tracking/activeVoiceCall';
import { createCallTracking } from '../tracking/voiceCallTracker';
import { endCall } from './endCall';

jest.useFakeTimers();
jest.mock('../device/voiceLeg');
jest.mock('../device/voiceStore');
jest.mock('../callRequests');

const dialed = exampleCall({ id: 'a', direction: 'outgoing', status: 'ringing' });

beforeEach(() => {
  // The reset drops resolved values too, so the phone's state has to be given again before each
  // test.
  jest.resetAllMocks();
  jest.mocked(getVoiceState).mockResolvedValue(leg('ringing', { sid: 'a' }));
});

/** A phone whose screen shows `drawn`, while its call is `now`. */
function phoneWith(drawn: ActiveCall, now = drawn, requireConnection = () => {}) {
  const { tracker, setActiveCall } = createCallTracking(jest.fn());
  setActiveCall(now);
  const context: Partial<CallActionContext> = {
    accountId: 'maya',
    currentAccountId: { current: 'maya' },
    requireConnection,
    data: { calls: [], lines: [] },
    activeCall: drawn,
    tracker,
    setActiveCall,
    // `endCall` chains `.catch` on the result, so this has to return a promise.
    refresh: async () => {},
  };
  return context as CallActionContext;
}

const ended = () => jest.mocked(post).mock.calls.map(([path, body]) => [path, body]);
const endRequest = ['/v1/calls/end', { id: 'a' }];

test.each([
  ['has got its call id since it was drawn is ended', 'call', [['a']], [endRequest]],
  ['has given way to another leaves that one alone', 'a', [], []],
])('End on a placement that %s', async (_, voiceKey, hungUp, requests) => {
  // The placement has no call id. Under the key `call` the tracker's record counts as the same
  // call, so `a` is hung up and ended. Under `a` the placement stays the target, and as the
  // phone's leg has a sid by then, nothing is hung up.
  const placement = provisionalVoiceCall(leg('connecting'), { lines: [], now: 0 });
  await endCall(phoneWith(placement, { ...dialed, voiceKey }));
  expect(jest.mocked(endVoice).mock.calls).toEqual(hungUp);
  expect(ended()).toEqual(requests);
});

test('an end and its retry go out whatever the sync thinks of the network', async () => {
  const requireConnection = () => {
    throw new Error('offline');
  };
  jest.mocked(post).mockRejectedValueOnce(answered(503));
  // A 503 leaves the outcome unknown, so this resolves without an error and the second request
  // follows 2000 ms later.
  await endCall(phoneWith(dialed, dialed, requireConnection));
  await pass(2000);
  expect(ended()).toEqual([endRequest, endRequest]);
});
