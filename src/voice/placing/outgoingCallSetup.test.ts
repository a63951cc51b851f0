/*
 * Drives the setup of one watched call, "a", with states of the phone, statuses from the service
 * and actions of the owner, and reads what it reports from a shared list. The table covers how
 * these interleave, including other calls that take the device in between. The later groups cover
 * the end request that several callers share, and the release of a call that the service doesn't
 * know, which depends on a fresh read of the phone.
 */
import type { VoiceState, VoiceStatus } from '@/native';
import { leg } from '@/native/voiceState.fixture';
import { NetworkFailure } from '@/platform/networkFailure';
import { answered, held, pass, watch } from '../steps.fixture';
import { createOutgoingCallSetup } from './outgoingCallSetup';

jest.useFakeTimers();

function watchCall() {
  const told: string[] = [];
  // Kept as an object so that a test can switch the account while the call is being watched.
  const account = { shown: true };
  // By default the end request leaves at once and succeeds.
  const end = jest.fn<Promise<void>, [() => void]>(async (onSent) => onSent());
  const setup = createOutgoingCallSetup();
  const attempt = setup.watch({
    callId: 'a',
    isCurrentAccount: () => account.shown,
    end,
    release: () => told.push('released'),
    // Prints the sid handed over, not that of the state as it came in: after "connected b", a bare
    // "ended" names no call and is still told as "restored after b".
    restoreAfterReplacement: ({ sid }) => told.push(`restored after ${sid}`),
    finish: (_, canceled) => told.push(canceled ? 'lost, canceled' : 'lost'),
    hungUp: () => told.push('hung up'),
  });
  return { setup, attempt, told, end, account };
}

/**
 * Each step is a state of the phone with its `sid` ("connected a"), the same as the dial's own read
 * ("dial ended"), a status of the call on the service ("sync busy"), "cancel" or "end". After the
 * arrow stands what comes of it: whether a state is held back, and what the dial is told.
 */
test.each<[string, string[], 'holds' | 'free']>([
  [
    'connects, phone first',
    ['connecting →', 'connected a →', 'sync ringing →', 'sync in-progress →'],
    'free',
  ],
  ['connects, service first', ['sync in-progress →', 'connecting a →', 'connected a →'], 'free'],
  ['still rings', ['connected a →', 'sync ringing →'], 'holds'],
  ['is busy', ['connected a →', 'sync busy →', 'ended a →'], 'free'],
  [
    'loses its leg',
    ['connecting a →', 'failed a → held lost', 'failed a → held', 'connected a → held'],
    'holds',
  ],
  [
    'loses its leg, and ends',
    ['ringing a →', 'idle → held lost', 'sync in-progress →', 'sync completed →'],
    'free',
  ],
  ['has no leg when the dial looks', ['ended →', 'dial ended → held lost'], 'holds'],
  [
    'is ended while it rings',
    ['connected a →', 'cancel →', 'end →', 'ended a → held hung up', 'sync in-progress →'],
    'holds',
  ],
  [
    'is ended, and the service agrees',
    ['cancel →', 'end →', 'sync canceled →', 'ended a →'],
    'free',
  ],
  ['connects after it was cancelled', ['cancel →', 'connected a → held lost, canceled'], 'holds'],
  [
    'is answered after it was cancelled',
    ['connected a →', 'cancel →', 'sync in-progress →'],
    'holds',
  ],
  [
    'meets states of no call',
    ['connected → held', 'unknown b → held', 'idle b → held', 'ended b →'],
    'holds',
  ],
  [
    'is replaced by a ring',
    [
      'connecting a →',
      'incoming b →',
      'connected b →',
      'ended → held restored after b',
      'idle → held lost',
    ],
    'holds',
  ],
  [
    'is replaced while it ends',
    ['end →', 'incoming b →', 'ended b → held restored after b'],
    'holds',
  ],
  ['comes back from a replacement', ['incoming b →', 'connecting a →', 'ended b →'], 'holds'],
  ['meets another call in its own read', ['dial incoming b → held'], 'holds'],
])('a call that %s', (_, steps, outcome) => {
  const { setup, attempt, told } = watchCall();
  // Only the dial's own read passes an id, and that changes the result. A bare "ended" is let
  // through while no leg has been seen, but the same state read by the dial counts as a lost leg.
  const follow = ([status, sid]: string[], callId?: string) =>
    setup.follow(leg(status as VoiceStatus, { sid }), callId);

  // Each step is rebuilt as text with what came of it, so the result must equal the table's own
  // strings. The list is emptied every time, which ties a callback to the step that caused it.
  const seen = steps.map((step) => {
    const action = step.slice(0, step.indexOf(' →'));
    const [verb, ...rest] = action.split(' ');
    let isHeld = false;
    if (verb === 'sync') setup.reconcileServerCalls([{ id: 'a', status: rest[0]! }]);
    else if (verb === 'cancel') setup.cancel('a');
    else if (verb === 'end') void attempt.end(() => {});
    else isHeld = verb === 'dial' ? follow(rest, 'a') : follow([verb!, ...rest]);
    return [action, '→', ...(isHeld ? ['held'] : []), ...told.splice(0)].join(' ');
  });
  expect(seen).toEqual(steps);
  // Being told "lost" doesn't free the setup. After "failed a" it still holds the call, and only a
  // status such as "completed" from the service lets go of it.
  expect(setup.holds() ? 'holds' : 'free').toBe(outcome);
});

test('it holds only its own call, and only for the account that placed it', () => {
  const { setup, attempt, account } = watchCall();
  // Canceling an unknown id gives no step and leaves the watched call alone.
  expect([setup.holds('a'), setup.holds('b'), setup.cancel('b')]).toEqual([true, false, undefined]);
  account.shown = false;
  // `holds` only hides the call of another account, while `follow` drops it. That is why the
  // attempt isn't current even once the account is shown again.
  expect([setup.holds(), setup.follow(leg('connected'))]).toEqual([false, false]);
  account.shown = true;
  expect(attempt.isCurrent()).toBe(false);
});

describe('the end request', () => {
  test('is one for everybody, and each hears when it leaves', async () => {
    const { setup, attempt, end } = watchCall();
    // Kept open so that the owner's cancel meets a request that is still under way.
    const answer = held();
    end.mockImplementation(() => answer.promise);
    const [early, late] = [jest.fn(), jest.fn()];
    const ends = [attempt.end(early)];
    expect(early).not.toHaveBeenCalled();
    // Stands for the moment the request leaves. The first caller must hear of it only now, and the
    // one who joins afterwards must hear of it as well.
    end.mock.calls[0]![0]();
    ends.push(setup.cancel('a')!(late));
    answer.resolve();
    await Promise.all(ends);
    expect([end, early, late].map(({ mock }) => mock.calls.length)).toEqual([1, 1, 1]);
  });

  test.each([
    ['never left', false, new NetworkFailure()],
    ['was refused', true, answered(409)],
    ['met a fault', true, answered(503)],
    ['was answered 408', true, answered(408)],
  ])('that %s is sent again by the owner, and by nobody else', async (_, sent, failure) => {
    const { setup, attempt, end } = watchCall();
    end.mockImplementation(async (onSent) => {
      if (sent) onSent();
      throw failure;
    });
    await expect(attempt.end(() => {})).rejects.toBe(failure);
    // Repeating the plain end gives the same failure again without a second request.
    await expect(attempt.end(() => {})).rejects.toBe(failure);
    expect(end).toHaveBeenCalledTimes(1);
    // The step from `cancel` allows a restart first, so this one does reach the service.
    await expect(setup.cancel('a')!(() => {})).rejects.toBe(failure);
    expect(end).toHaveBeenCalledTimes(2);
  });
});

describe('a call that the service does not know', () => {
  // The code matters: a 404 without it doesn't show that the call is unknown, and releases
  // nothing.
  const missing = answered(404, { code: 'call_not_found' });
  const phoneIn = (state: VoiceState) => ({
    endVoice: jest.fn(async () => {}),
    getVoiceState: jest.fn(async () => state),
  });

  // The number counts hang-ups on the phone. It is 0 where the failure doesn't qualify or the end
  // was never sent, since the leg must not be touched then.
  test.each([
    ['is released once the phone has none', missing, true, leg('ended', { sid: 'a' }), 1, true],
    ['stays while Android holds it', missing, true, leg('ended', { systemCallId: 's' }), 1, false],
    ['stays while the state is unreadable', missing, true, leg('unknown'), 1, false],
    ['stays when the end never left', missing, false, leg('idle'), 0, false],
    ['stays after any other 404', answered(404), true, leg('idle'), 0, false],
  ])('%s', async (_, failure, sent, state, hangUps, released) => {
    const { setup, attempt, told } = watchCall();
    const phone = phoneIn(state);
    expect(await attempt.releaseMissing(failure, sent, phone)).toBe(released);
    expect(phone.endVoice).toHaveBeenCalledTimes(hangUps);
    expect([setup.holds(), told]).toEqual([!released, released ? ['released'] : []]);
  });

  test('stays when its leg cannot be ended', async () => {
    const { setup, attempt } = watchCall();
    const phone = phoneIn(leg('idle'));
    // A leg that can't be hung up may still be running, so the attempt stops before the phone's
    // state is read.
    phone.endVoice.mockRejectedValue(new Error('leg'));
    await attempt.releaseMissing(missing, true, phone);
    expect(setup.holds()).toBe(true);
  });

  test('is not released by a read that the phone has overtaken, but by a later one', async () => {
    const { setup, attempt, told } = watchCall();
    const phone = phoneIn(leg('idle'));
    const slowRead = held<VoiceState>();
    phone.getVoiceState.mockReturnValueOnce(slowRead.promise);
    // Marks the call as ending. Otherwise the states below would be judged as those of a live leg,
    // and its end would be told as "lost".
    void attempt.end(() => {});
    const first = watch(attempt.releaseMissing(missing, true, phone));
    // Lets the hang-up settle and the slow read begin, so that the next state arrives while that
    // read is open.
    await pass();
    setup.follow(leg('connected', { sid: 'a', revision: 2 }));
    // The read says idle, but "connected" came in after it had begun, so its answer is discarded.
    slowRead.resolve(leg('idle'));
    await pass();
    expect([first.now, setup.holds()]).toEqual([false, true]);

    // Starts the second read. The idle state that follows overtakes it and asks for another check,
    // which waits for the running one.
    setup.follow(leg('ended', { sid: 'a', revision: 3 }));
    setup.follow(leg('idle', { revision: 4 }));
    await pass();
    expect([told, setup.holds()]).toEqual([['released'], false]);
    // One read was overtaken by "connected", one by "idle", and the third met no change and
    // released the call.
    expect(phone.getVoiceState).toHaveBeenCalledTimes(3);
  });
});
