/*
 * Checks when the call controls ask the phone, when they refuse by themselves, and which failed
 * ends count as done. A fake phone reports one fixed state, and outcomeOf reduces each step to
 * "done" or its error code.
 */
import { createNativeCallControls } from './callControls';
import type { VoiceState } from './contract/voiceState';
import { leg } from './voiceState.fixture';

function phoneIn(state: VoiceState) {
  const native = {
    answerVoice: jest.fn(),
    answerVoiceForCall: jest.fn(),
    endVoice: jest.fn(),
    endVoiceForCall: jest.fn().mockRejectedValue({ code: 'CALL_FAILED' }),
  };
  // The state never changes, so the look after a failed end sees the same state that the case
  // names.
  return { native, ...createNativeCallControls({ native, getState: async () => state }) };
}

const outcomeOf = (step: Promise<void>) =>
  step.then(
    () => 'done',
    ({ code }) => code,
  );

test.each([
  ['incoming', 'done'],
  ['ringing', 'VOICE_NOT_READY'],
  ['unknown', 'VOICE_NOT_READY'],
  ['ended', 'NO_CALL'],
] as const)('answering while %s: %s', async (status, outcome) => {
  expect(await outcomeOf(phoneIn(leg(status)).answerVoice())).toBe(outcome);
});

// Without a sid the state decides: a plain idle phone has nothing to end, but a system call still
// held, or an unknown status, is enough to ask the phone.
test.each([
  [leg('idle'), 'NO_CALL'],
  [leg('idle', { hasSystemCall: true }), 'done'],
  [leg('unknown'), 'done'],
])('ending whatever there is, in %j: %s', async (state, outcome) => {
  expect(await outcomeOf(phoneIn(state).endVoice())).toBe(outcome);
});

// endVoiceForCall rejects in each case, and the state tells whether that matters. A leg that is
// over, or that carries another sid, means "mine" has ended. A connecting leg proves neither, so
// the error stands. An ended leg with a teardownError still keeps its system call, so that error
// stands too.
test.each([
  [leg('idle'), 'done'],
  [leg('ended', { sid: 'mine' }), 'done'],
  [leg('connected', { sid: 'another' }), 'done'],
  [leg('connected', { sid: 'mine' }), 'CALL_FAILED'],
  [leg('connecting'), 'CALL_FAILED'],
  [leg('ended', { sid: 'mine', systemCallId: 'let go of' }), 'done'],
  [leg('ended', { sid: 'mine', systemCallId: 'kept', teardownError: 'No.' }), 'CALL_FAILED'],
])('an end that the phone could not do, in %j: %s', async (state, outcome) => {
  expect(await outcomeOf(phoneIn(state).endVoice('mine'))).toBe(outcome);
});

test('a guard that throws keeps the phone from being asked', async () => {
  // Incoming, so that answerVoice passes its status check and reaches the guard.
  const phone = phoneIn(leg('incoming', { sid: 'mine' }));
  const guard = () => {
    throw new Error('stop');
  };
  await expect(phone.answerVoice('mine', guard)).rejects.toThrow('stop');
  await expect(phone.endVoice('mine', guard)).rejects.toThrow('stop');
  for (const method of Object.values(phone.native)) expect(method).not.toHaveBeenCalled();
});
