/*
 * Runs pending commands against a simulated service that can lose a request or its answer, and
 * checks which request id each command keeps and how its promise ends. `service` collects request
 * ids in a set that `send` fills and `find` reads, so the size of the set tells how many different
 * requests took effect. `counting` hands out numbered ids, which shows a reused id from a new one.
 * Timers are faked because a command whose answer was lost waits 2000 ms between failed reads.
 */
import { NetworkFailure } from '@/platform/networkFailure';
import { type CommandIdentity, createPendingCommands } from './pendingCommands';

jest.useFakeTimers();

const message = { lineId: 'line-1', recipient: '+12025550123', text: 'Hi', takeOver: false };
const text: CommandIdentity = { accountId: 'maya', kind: 'message', message };
const move: CommandIdentity = { accountId: 'maya', kind: 'move', fingerprint: 'call-1' };

function counting() {
  let ids = 0;
  return createPendingCommands(() => `request-${(ids += 1)}`);
}

// `retryOf` is left out of the key, so repeating a failed text continues the same command, while
// `takeOver` is part of it and makes another.
test.each<[CommandIdentity, CommandIdentity, boolean]>([
  [move, { ...move }, true],
  [move, { ...move, kind: 'takeover' }, false],
  [move, { ...move, accountId: 'jonas' }, false],
  [text, { ...text, message: { ...message, retryOf: 'failed-1' } }, true],
  [text, { ...text, message: { ...message, takeOver: true } }, false],
])('%j and %j are one command: %s', (first, second, same) => {
  const pending = counting();
  expect(pending.begin(first).requestId === pending.begin(second).requestId).toBe(same);
});

test('a command ends only itself', () => {
  const pending = counting();
  expect(pending.find(move)).toBeUndefined();
  const first = pending.begin(move);
  pending.reset();
  const second = pending.begin(move);
  // `reset` has emptied the map and the second command now holds the key, so this late call must
  // leave it pending.
  first.complete();
  expect(pending.find(move)).toBe(second);
  second.complete();
  // The first two ids went to the commands before and after the reset. Completing the second freed
  // the key, so a third id is made.
  expect(pending.begin(move).requestId).toBe('request-3');
});

const lost = new NetworkFailure();
const refused = Object.assign(new Error('No.'), { status: 403 });

/** A service that does what is asked once for each id, and whose answers are lost as planned. */
function service(plan: { arrives: boolean; answers: boolean }[], readable = [true]) {
  const done = new Set<string>();
  return {
    done,
    async send(requestId: string) {
      // Once the plan is used up, a request arrives and is answered.
      const { arrives, answers } = plan.shift() ?? { arrives: true, answers: true };
      if (arrives) done.add(requestId);
      if (!answers) throw lost;
      return requestId;
    },
    async find(requestId: string) {
      if (readable.shift() === false) throw lost;
      return done.has(requestId) ? requestId : undefined;
    },
  };
}

test.each([
  ['answered', false, [], []],
  ['carried out though its answer was lost', true, [{ arrives: true, answers: false }], []],
  ['read only after reconnecting', true, [{ arrives: true, answers: false }], [false, false]],
])('a command is done once when it is %s', async (_, checked, plan, readable) => {
  const pending = counting();
  const road = service(plan, readable);
  const states: (boolean | undefined)[] = [];
  pending.underWay.subscribe(() => states.push(pending.underWay.get()[0]?.checking));
  const outcome = pending.carryOut(move, road);
  // Given while the first is pending, it gets the same promise, so `send` isn't called a second
  // time.
  const joined = pending.carryOut(move, road);
  await jest.runAllTimersAsync();
  expect([await outcome, await joined, road.done.size]).toEqual(['request-1', 'request-1', 1]);
  // The two failed reads of the last row add no state: `checking` stays true through both pauses.
  // The closing undefined is the emptied list.
  expect(states).toEqual(checked ? [false, true, undefined] : [false, undefined]);
  expect(pending.find(move)).toBeUndefined();
});

test('one that never arrived has failed, and is given again as the same request', async () => {
  const pending = counting();
  const road = service([{ arrives: false, answers: false }]);
  await expect(pending.carryOut(move, road)).rejects.toThrow('The connection broke before');
  // The first was only slow. That the second is refused doesn't mean that nothing happened.
  road.done.add('request-1');
  // The command stayed pending and marked as lost after the first try, so this 403 leads to a read
  // instead of a failure, and the read finds the first request.
  const again = { ...road, send: () => Promise.reject(refused) };
  expect(await pending.carryOut(move, again)).toBe('request-1');
});

test('one whose own repeat is refused is not told as failed if the first had arrived', async () => {
  const pending = counting();
  const road = service([{ arrives: true, answers: false }]);
  const outcome = pending.carryOut(move, {
    ...road,
    async send(requestId, lost) {
      // Passing `lost` to `catch` marks the command before the refusal is thrown. Without that
      // mark the 403 would end it as failed.
      await road.send(requestId).catch(lost);
      throw refused;
    },
  });
  expect([await outcome, road.done.size]).toEqual(['request-1', 1]);
});

test('a refusal ends a command, and so does an account that is gone', async () => {
  const pending = counting();
  const refusing = { ...service([]), send: () => Promise.reject(refused) };
  await expect(pending.carryOut(move, refusing)).rejects.toBe(refused);
  expect(pending.find(move)).toBeUndefined();

  const unreadable = service([{ arrives: true, answers: false }], Array(99).fill(false));
  const outcome = pending.carryOut(move, unreadable).catch((error: unknown) => error);
  await jest.advanceTimersByTimeAsync(10_000);
  // Reads have failed every two seconds until now. The reset makes the command no longer the
  // pending one, so the loop stops after its pause and throws the original failure.
  pending.reset();
  await jest.runAllTimersAsync();
  expect([await outcome, pending.underWay.get()]).toEqual([lost, []]);
});

test('what the app’s next view gives again while it is on its way is done once', async () => {
  // Two separate instances share only the module's map of requests on their way. The second takes
  // the id found there, so "next-request" is never made.
  const views = ['first', 'next'].map((view) => createPendingCommands(() => `${view}-request`));
  const road = service([]);
  const slow = {
    ...road,
    send: (requestId: string) =>
      new Promise<void>((resolve) => setTimeout(resolve, 1000)).then(() => road.send(requestId)),
  };
  const outcomes = views.map((pending) => pending.carryOut(move, slow));
  await jest.runAllTimersAsync();
  expect(await Promise.all(outcomes)).toEqual(['first-request', 'first-request']);
  expect([...road.done]).toEqual(['first-request']);
});
