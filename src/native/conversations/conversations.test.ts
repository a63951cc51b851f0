/*
 * Checks how Android's record of a call is laid over the module's own voice state, and in which
 * order connecting mutes, gives media and ends the call. The state cases hand a leg, a list of
 * conversations and their own store of ended calls to one function and compare the whole result.
 * The connecting cases run against a fake phone that writes down the steps it is asked for and can
 * fail one of them by name.
 */
import { leg } from '../voiceState.fixture';
import { conversationVoiceState } from './conversationVoiceState';
import type { Conversation } from './library';
import { connectAndroidVoice } from './systemCall';

const system = { systemCallId: 'system-1', hasSystemCall: true };
const listed = (status: string, more?: Partial<Conversation>): Conversation[] => [
  { id: 'system-1', status, isMuted: false, ...more },
];
/**
 * Without an argument the flag stays undefined, which counts as a call that Android has let go of.
 */
const failed = (platformCallRemaining?: boolean) =>
  listed('ended', { ended: { reason: 'failed', failure: { platformCallRemaining } } });

const silent = { audioReady: false, held: false };
/**
 * `systemCallId` and `teardownError` have to be gone, not merely undefined: `toStrictEqual` tells
 * the two apart.
 */
const dropped = { ...silent, hasSystemCall: false };
const kept = { ...silent, ...system, teardownError: "Android didn't end the call. End it here." };

// Each row holds a name, the leg, what Android lists and the state to show. Five seconds past the
// epoch parse to 5000 milliseconds. "never" parses to NaN, which isn't above zero, so the leg
// keeps its own `connectedAt` of 7. "parked" has no entry among the known statuses and so becomes
// "unknown".
test.each([
  [
    'on hold',
    leg('connected', system),
    listed('held'),
    leg('connected', { ...system, held: true }),
  ],
  [
    'reconnecting',
    leg('reconnecting', system),
    listed('connected', { isMuted: true, connectedAt: '1970-01-01T00:00:05Z' }),
    leg('reconnecting', { ...system, held: false, muted: true, connectedAt: 5000 }),
  ],
  [
    'in a status we do not know',
    leg('connected', { ...system, connectedAt: 7 }),
    listed('parked', { connectedAt: 'never' }),
    leg('unknown', { ...system, held: false, connectedAt: 7 }),
  ],
  ['ending', leg('connected', system), listed('ending'), leg('ended', { ...system, held: false })],
  [
    'ending because it failed',
    leg('failed', { ...system, error: 'No network.' }),
    listed('ending'),
    leg('failed', { ...system, error: 'No network.', held: false }),
  ],
  ['failed', leg('connected', system), failed(), leg('failed', dropped)],
  ['failed and kept by Android', leg('connected', system), failed(true), leg('failed', kept)],
  ['unknown to Android', leg('connected', system), [], leg('connected', system)],
  ['over', leg('ended', system), [], leg('ended', dropped)],
  ['over but kept', leg('ended', { ...system, teardownError: 'No.' }), [], leg('ended', kept)],
])('a call that is %s', (_, state, conversations, shown) => {
  expect(conversationVoiceState(state, conversations, new Map())).toStrictEqual(shown);
});

// Nothing is listed, so the end comes from the store, and the mute recorded there wins over the
// leg's own `false`.
test('a call that left the list between two reads shows its end', () => {
  const terminals = new Map([['system-1', { ended: { reason: 'remote' }, muted: true }]]);
  expect(conversationVoiceState(leg('connected', system), [], terminals)).toStrictEqual(
    leg('ended', { ...dropped, muted: true }),
  );
});

describe('connecting', () => {
  const admission = {
    callId: 'call-1',
    generation: 1,
    participantIdentity: 'me',
    media: { backend: 'any' },
  };

  // A step is written down before it fails, so the failing one shows in `asked` too.
  function phoneWith(conversations: Conversation[], failing?: string, state = leg('idle')) {
    const asked: string[] = [];
    const step = (name: string) => async () => {
      asked.push(name);
      if (name === failing) throw new Error(`no ${name}`);
    };
    // Making the call isn't written down: `asked` tells only what happens once there is an id.
    const native = { connectVoice: async () => 'system-1', provideVoiceMedia: step('media') };
    const library = {
      snapshot: () => conversations,
      setMuted: step('mute'),
      reportEnded: step('end'),
    };
    return { asked, native, library, getState: async () => state };
  }

  // The columns are the listed calls, the step that fails, the steps asked for, the message of the
  // failure and the state read after it, which is "ended" unless a row says otherwise. The two
  // "ending" rows differ only in that state: "ended" passes for a hang-up, "failed" lets the error
  // through.
  test.each([
    ['mutes before any audio flows', listed('connecting'), undefined, 'mute media', undefined],
    ['ends the call when it cannot mute', listed('connected'), 'mute', 'mute end', 'no mute'],
    [
      'ends the call when its media fails',
      listed('connecting'),
      'media',
      'mute media end',
      'no media',
    ],
    ['does not end a failed call twice', failed(), 'media', 'mute media', 'no media'],
    [
      'takes a hang-up for no failure',
      listed('ended', { ended: { reason: 'local' } }),
      'media',
      'mute media',
      undefined,
    ],
    ['takes a call that is ending for hung up', listed('ending'), 'media', 'mute media', undefined],
    [
      'tells a call that is ending because it failed',
      listed('ending'),
      'media',
      'mute media',
      'no media',
      leg('failed'),
    ],
  ])('%s', async (_, conversations, failing, asked, failure, state = leg('ended')) => {
    const phone = phoneWith(conversations, failing, state);
    const outcome = connectAndroidVoice({ ...admission, initialMuted: true }, phone);
    // A connection that resolves gives undefined, so an undefined `failure` means that nothing was
    // thrown.
    expect(await outcome.catch(({ message }) => message)).toBe(failure);
    expect(phone.asked.join(' ')).toBe(asked);
  });

  test('fails when Android makes no call', async () => {
    const { native, ...rest } = phoneWith([]);
    const phone = { native: { ...native, connectVoice: async () => null }, ...rest };
    await expect(connectAndroidVoice(admission, phone)).rejects.toThrow(
      'Android did not create the call.',
    );
  });
});
