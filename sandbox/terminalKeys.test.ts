/*
 * Presses the terminal keys on a fake input and checks what they leave on the owner's phone, then
 * checks that an input which is no terminal gets no greeting.
 */
import { PassThrough } from 'node:stream';
import { phoneOf } from './phone';
import { Sandbox } from './sandbox';
import { startTerminalKeys } from './terminalKeys';

const terminal = (isTTY: boolean) =>
  Object.assign(new PassThrough(), { isTTY, setRawMode() {} }) as unknown as NodeJS.ReadStream;

test('the keys that the greeting names bring two calls and a text', async () => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  const sandbox = await Sandbox.start();
  const input = terminal(true);
  const greeting = startTerminalKeys(() => sandbox, input);
  // The first two lines are a blank one and the heading. Each later line begins with its key, so
  // its first character is the one to press.
  for (const line of greeting.slice(2)) input.emit('data', line.trim()[0]);
  // No key has this name, so it must add nothing to the counts below.
  input.emit('data', 'x');
  const { calls, messages } = phoneOf(sandbox.account('account-maya'));
  expect([...calls.values()].map((call) => call.incomingRule?.caller)).toEqual([
    'unknown',
    'known',
  ]);
  expect(messages.size).toBe(1);
});

test('without a terminal the greeting promises no keys', async () => {
  const sandbox = await Sandbox.start();
  expect(startTerminalKeys(() => sandbox, terminal(false))).toEqual([]);
});
