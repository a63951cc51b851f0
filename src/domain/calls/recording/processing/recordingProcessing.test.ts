/*
 * Tests which stored tracks may be mixed, how a mix is named, what a manifest and a carrier import
 * accept, and how reading speech activity copes with failure. The `track` and `mix` builders make
 * requests for owner `ana` and call `c1`, and the cases vary parts of them. The speech activity
 * tests share a fake clock and one silenced `console.warn`, which are set up anew before each
 * test.
 */
import { decode } from '../../../base/record';
import {
  finalizedRecordingMixGeneration,
  type FinalizedRecordingMixRequest,
  type FinalizedRecordingMixSource,
  validateFinalizedRecordingMix,
} from './finalizedRecordingMix';
import {
  bestEffortRecordingSpeechActivity,
  readRecordingSpeechActivityResponse,
} from './readSpeechActivity';
import { RecordingApiGroup } from './recordingApi';
import { RecordingManifest } from './recordingManifest';

type Source = FinalizedRecordingMixSource;
/**
 * The default key has the layout of a finalized track, so `track('owner')` lies at
 * `recordings/ana/c1/owner/g1/audio.ogg`.
 */
const track = (
  speaker: Source['speaker'],
  audioKey = `recordings/ana/c1/${speaker}/g1/audio.ogg`,
) => ({ speaker, audioKey, etag: '"1"' }) satisfies Source;
/**
 * The carrier's key has no generation folder. With the default key, which has one, the carrier is
 * refused below.
 */
const carrier = track('carrier', 'recordings/ana/c1/carrier/audio.ogg');
const mix = (...sources: Source[]): FinalizedRecordingMixRequest => ({
  owner: 'ana',
  callId: 'c1',
  generation: 'g1',
  operation: 'playback',
  format: 'ogg',
  sources,
});

test.each([
  ['two speakers', mix(track('owner'), track('remote'))],
  ['an older file', mix(track('owner', 'legacy/ana/c1/owner.ogg'))],
  ['the carrier’s recording', mix(carrier)],
])('%s can be mixed', (_, request) => {
  // `toBe` asks for the very same object: validation hands the request back and makes no copy.
  expect(validateFinalizedRecordingMix(request)).toBe(request);
});

// The long generation has 201 letters, one more than the 200 that a key part may have.
test.each([
  ['another call’s track', mix(track('remote', 'recordings/ana/c2/remote/g1/audio.ogg'))],
  ['a key that climbs out', mix(track('remote', 'recordings/ana/c1/remote/../audio.ogg'))],
  [
    'a long generation',
    mix(track('owner', `recordings/ana/c1/owner/${'g'.repeat(201)}/audio.ogg`)),
  ],
  ['one speaker twice', mix(track('owner'), track('owner'))],
  ['the carrier with a speaker', mix(track('owner'), carrier)],
  ['the carrier with a generation', mix(track('carrier'))],
])('%s is refused', (_, request) => {
  expect(() => validateFinalizedRecordingMix(request)).toThrow(
    'Finalized mix sources must be distinct finalized objects of this call.',
  );
});

test('a mix is named by its sources and their versions', () => {
  const generation = finalizedRecordingMixGeneration(mix(track('owner'), track('remote')));
  // The fixed value pins the derivation itself. Comparing two results alone would not notice if
  // the same sources began to get another name.
  expect(generation).toBe('bf9b2c2368917e8aae935700d1395563f2f0a5b4af6d7822bc567644a1158c16');
  // Only the second track's etag differs, so new content under an unchanged key gets a new name.
  const changed = mix(track('owner'), { ...track('remote'), etag: '"2"' });
  expect(finalizedRecordingMixGeneration(changed)).not.toBe(generation);
});

test('a manifest is refused whole', () => {
  const frames = [{ timestamp: 0, offset: 0, bytes: 2 }];
  const chunk = { key: 'k', bytes: 2, digest: 'a'.repeat(64), frames };
  const format = { version: 1, sampleRate: 16_000, sampleFormat: 's16le' };
  // `mix()` supplies the owner, call and generation. Its other fields are not part of a manifest,
  // and a plain `z.object` ignores them.
  const manifest = { ...mix(), ...format, speaker: 'owner', chunks: [chunk] };
  const faults = [
    { speaker: 'mixed' },
    { sampleRate: 8000 },
    { chunks: [{ ...chunk, frames: [] }] },
  ];
  expect(decode(RecordingManifest, manifest)).toBeDefined();
  for (const fault of faults) {
    // Each fault is laid over the manifest that has just passed, so the refusal can only come from
    // the changed field.
    expect(decode(RecordingManifest, { ...manifest, ...fault })).toBeUndefined();
  }
});

test.each([
  [{}, true],
  [{ owner: `workspace:${'a'.repeat(64)}` }, true],
  [{ owner: '../bob' }, false],
  [{ callId: 'c1/remote' }, false],
])('a carrier import with %j is read: %s', (fields, read) => {
  // The first case shows that the body takes these texts empty, so the result turns on `owner` and
  // `callId` alone.
  const texts = { callLegId: '', callSessionId: '', startedAt: '', endedAt: '', sourceUrl: '' };
  const { body } = RecordingApiGroup.endpoints.importCarrier;
  expect(body.safeParse({ owner: 'ana', callId: 'c1', ...texts, ...fields }).success).toBe(read);
});

describe('speech activity', () => {
  const names = { callId: 'c1', speaker: 'owner' };
  const activity = (...spans: object[]) => ({
    version: 1,
    channels: [{ speaker: 'owner', spans }],
  });
  const span = { startMs: 0, endMs: 10 };
  const badGateway = { ok: false, status: 502, json: async () => ({}) };
  const warn = jest.fn();

  beforeEach(() => {
    // With a fake clock the case that never settles reaches its time limit without a real wait.
    jest.useFakeTimers();
    // `mockReset` forgets the calls of the test before and returns the mock, so each test counts
    // its own warnings.
    jest.spyOn(console, 'warn').mockImplementation(warn.mockReset());
  });
  afterEach(() => jest.useRealTimers());

  test('is handed on, and leaves no timer behind', async () => {
    const read = await bestEffortRecordingSpeechActivity(names, async () => activity(span));
    expect([read, jest.getTimerCount(), warn.mock.calls]).toEqual([activity(span), 0, []]);
  });

  // The schema case sends the span from 0 to 10 twice: the second starts before the first has
  // ended. The last case rejects with a bare string, which has no error class to report.
  test.each([
    ['TimeoutError', () => new Promise(() => {})],
    ['RecordingSpeechDecoderError', () => readRecordingSpeechActivityResponse(badGateway)],
    ['SchemaError', async () => activity(span, span)],
    ['UnknownError', () => Promise.reject('broken')],
  ])('gives nothing and one warning after a %s', async (causeClass, fetchActivity) => {
    const reading = bestEffortRecordingSpeechActivity(names, fetchActivity);
    // The reading has to be started, but not awaited, before the clock moves. Awaiting it first
    // would hang in the timeout case, as nothing else advances the timers.
    await jest.advanceTimersByTimeAsync(60_000);
    expect(await reading).toBeUndefined();
    const event = 'recording_speech_activity_unavailable';
    // The warning is compared as text, so the order of its fields counts as well as their values.
    expect(warn.mock.calls).toEqual([[JSON.stringify({ event, ...names, causeClass })]]);
  });
});
