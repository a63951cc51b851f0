/*
 * Runs the reply hook against a sending that the tests settle by hand, with `send.work()` or
 * `send.fail()`. The half-written text lives in a store at module level and not in the hook, so it
 * carries over between renderings and also between these tests. Each test therefore starts by
 * typing its own text over what was kept.
 */
import { renderHook } from '@/state/renderHook.fixture';
import { drawn, slowAction } from '../callActions.fixture';
import { useReply } from './useReply';

async function typed(text: string) {
  const send = slowAction();
  const reply = renderHook(() => useReply('call', send));
  reply.current.setText(text);
  await drawn();
  return { send, reply };
}

test('a typed reply is sent once, trimmed, and leaves the field only when it has passed', async () => {
  const { send, reply } = await typed(' Ten minutes ');
  void reply.current.sendTyped();
  // This press comes while the first sending is still open, so it must not reach `send`.
  void reply.current.sendTyped();
  await send.fail();
  expect(send.mock.calls).toEqual([['Ten minutes']]);
  // The field keeps the words as they were typed, spaces included; only the copy that is sent gets
  // trimmed.
  expect(reply.current).toMatchObject({ text: ' Ten minutes ', busy: false });
  expect(reply.current.result).toMatch(/^The message outcome is unconfirmed/);

  void reply.current.sendTyped();
  await send.work();
  expect(reply.current.text).toBe('');
  expect(reply.current.result).toMatch(/^Passed to your assistant/);
});

test('a quick reply leaves what is half written', async () => {
  const { send, reply } = await typed('Tell her that');
  void reply.current.sendQuick('One minute');
  await send.work();
  expect(reply.current.text).toBe('Tell her that');
});

test('spaces alone are not sent', async () => {
  const { send, reply } = await typed('  ');
  await reply.current.sendTyped();
  expect(send).not.toHaveBeenCalled();
});

test('what is half written outlives the screen, for its own call alone', async () => {
  const { send, reply } = await typed('I am on my w');
  reply.unmount();
  // The store holds one record with its call's id, so 'another' finds no match and gets the blank
  // record.
  const shown = (callId: string) => renderHook(() => useReply(callId, send)).current.text;
  expect([shown('another'), shown('call')]).toEqual(['', 'I am on my w']);
});

test('words that pass while their screen is left are not offered again', async () => {
  const { send, reply } = await typed('Ten minutes');
  void reply.current.sendTyped();
  reply.unmount();
  const reopened = renderHook(() => useReply('call', send));
  expect(reopened.current).toMatchObject({ text: 'Ten minutes', busy: true });
  // `passing` comes from the store, so the new rendering refuses this press although its own run
  // guard has never been used.
  await reopened.current.sendTyped();
  await send.work();
  expect(reopened.current).toMatchObject({ text: '', busy: false });
  expect(send).toHaveBeenCalledTimes(1);
});
