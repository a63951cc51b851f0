import { type CommandIdentity, createPendingCommands } from './pendingCommands';

const message = { lineId: 'line-1', recipient: '+12025550123', text: 'Hi', takeOver: false };
const text: CommandIdentity = { accountId: 'maya', kind: 'message', message };
const move: CommandIdentity = { accountId: 'maya', kind: 'move', fingerprint: 'call-1' };

function counting() {
  let ids = 0;
  return createPendingCommands(() => `request-${(ids += 1)}`);
}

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
  first.complete();
  expect(pending.find(move)).toBe(second);
  second.complete();
  expect(pending.begin(move).requestId).toBe('request-3');
});
