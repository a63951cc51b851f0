/*
 * Runs waitForVoiceAudioReady on fake timers against a hand-made voice, and checks one outcome per
 * row. In each row a subscriber gets a "connecting" state at once, the row's state arrives 1 ms
 * before the limit, and an idle read resolves after it.
 */
import type { VoiceState } from '@/native';
import { leg } from '@/native/voiceState.fixture';
import { held, pass, watch } from '../steps.fixture';
import { waitForVoiceAudioReady } from './audioReady';

jest.useFakeTimers();

const admission = { callId: 'a', generation: 2, participantIdentity: 'me', media: { backend: '' } };
const mine = { sid: 'a', mediaGeneration: 2, participantIdentity: 'me' };
/**
 * The rows vary this state by one field, so a refusal can be put down to that field alone.
 */
const ready = leg('connected', { ...mine, audioReady: true });
const NOT_PREPARED = expect.stringContaining('!This device could not prepare the call.');

test.each<[string, VoiceState, unknown]>([
  ['audio flows', ready, ready],
  [
    'audio never flows',
    leg('connected', mine),
    expect.stringContaining('!Call audio is not ready'),
  ],
  ['the leg fails', leg('failed', mine), NOT_PREPARED],
  ['another call comes', { ...ready, sid: 'b' }, NOT_PREPARED],
  ['the media is newer', { ...ready, mediaGeneration: 3 }, '!This device call admission changed.'],
  [
    'the seat is another',
    { ...ready, participantIdentity: 'x' },
    '!This device call admission changed.',
  ],
])('the wait ends when %s; an older read does not count', async (_, state, outcome) => {
  const subscribers = new Set<(state: VoiceState) => void>();
  const read = held<VoiceState>();
  const wait = watch(
    waitForVoiceAudioReady(admission, {
      getVoiceState: () => read.promise,
      subscribeVoiceState(subscriber) {
        subscribers.add(subscriber);
        subscriber(leg('connecting', { sid: 'a' }));
        return () => subscribers.delete(subscriber);
      },
    }),
  );
  // Still pending at 19,999 ms: the "connecting" state neither ends the wait nor refuses it.
  await pass(19_999);
  expect(wait.now).toBe('pending');
  for (const subscriber of subscribers) subscriber(state);
  // Were this older idle read inspected, it could pass for a leg that is out of the call.
  read.resolve(leg('idle'));
  // Reaches 20,000 ms, which ends the row whose audio never flows.
  await pass(1);
  // However the wait ended, no subscriber and no timer may be left behind.
  expect([wait.now, subscribers.size, jest.getTimerCount()]).toEqual([outcome, 0, 0]);
});
