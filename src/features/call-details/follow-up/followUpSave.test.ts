/*
 * Runs the save hook against a mocked `onSave` and checks its results, the error it holds and the
 * revision it sends. `settled` is awaited before `error` is read, so that the state update has
 * landed.
 */
import { renderHook, settled } from '@/state/renderHook.fixture';
import { useFollowUpSave } from './followUpSave';

test('a save while another runs sends nothing and has nothing to say', async () => {
  const onSave = jest.fn(async () => {});
  const { current } = renderHook(() => useFollowUpSave('call-1', undefined, onSave));
  // Both start in the same turn, so the second meets the first still running.
  const results = await Promise.all([
    current.save('One', 'pending'),
    current.save('Two', 'pending'),
  ]);
  expect(results).toEqual([{ ok: true }, { ok: false, message: null }]);
  // With no follow-up yet, the revision sent is 0.
  expect(onSave.mock.calls).toEqual([['call-1', 'One', 'pending', 0]]);
});

const refused = { serverMessage: 'Source call not found.' };

test.each([
  [Object.assign(new Error(), refused), 'Source call not found.'],
  [new Error(''), 'Could not save the follow-up.'],
])('a failure is put into words, and the next save goes out', async (error, message) => {
  // Rejects the first call only; the second resolves and has to clear the error.
  const onSave = jest.fn().mockRejectedValueOnce(error);
  const hook = renderHook(() => useFollowUpSave('call-1', { revision: 3 }, onSave));
  expect(await hook.current.save('One', 'done')).toEqual({ ok: false, message });
  await settled();
  expect(hook.current.error).toBe(message);
  expect(await hook.current.save('One', 'done')).toEqual({ ok: true });
  await settled();
  expect(hook.current.error).toBe('');
  expect(onSave).toHaveBeenLastCalledWith('call-1', 'One', 'done', 3);
});
