/*
 * Checks that callers share a read of the phone only if it begins after they asked, and that a
 * failed read lets the next one through.
 */
import { createNativeVoiceStateReader } from './voiceStateReader';

test('callers share a read, but never one that began before they asked', async () => {
  // Holds the `resolve` of each read, so the test decides when the phone answers.
  const answers: ((state: string) => void)[] = [];
  const read = createNativeVoiceStateReader(
    () => new Promise<string>((resolve) => answers.push(resolve)),
  );
  const early = [read(), read()];
  // Lets the waiting promise callbacks run, so that the first read has begun before the late
  // callers ask.
  await new Promise(setImmediate);
  const late = [read(), read()];
  await new Promise(setImmediate);
  expect(answers).toHaveLength(1);

  answers[0]!('connected');
  await new Promise(setImmediate);
  answers[1]!('ended');
  expect(await Promise.all([...early, ...late])).toEqual([
    'connected',
    'connected',
    'ended',
    'ended',
  ]);
  expect(answers).toHaveLength(2);
});

test('a read that fails does not hold up the next', async () => {
  const native = jest.fn().mockRejectedValueOnce(new Error('broken')).mockResolvedValue('idle');
  const read = createNativeVoiceStateReader(native);
  await expect(read()).rejects.toThrow('broken');
  expect(await read()).toBe('idle');
});
