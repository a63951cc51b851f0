/*
 * Tests the audio, deletion, review, regeneration and translation of recorded calls on the
 * sandbox's demo data. Each test gets a fresh sandbox with one signed-in account, acts through the
 * endpoints and compares the answers with the call as the workspace shows it. Expiry is reached by
 * moving the sandbox's clock, while a regeneration is really waited for.
 */
import type { SyncedCall } from '@/domain/sync';
import { type Client, signedIn, turn } from '../../client';
import { Sandbox } from '../../sandbox';

let sandbox: Sandbox;
let maya: Client;
beforeEach(async () => {
  sandbox = await Sandbox.start({ demo: {} });
  maya = await signedIn(sandbox);
});
afterEach(() => turn(sandbox, '/clock', { ms: 0 }));

const shown = async (callId: string): Promise<SyncedCall> =>
  (await maya.get('/v1/workspace')).body.calls.find(({ id }: SyncedCall) => id === callId);
const audio = (callId: string, track = 'mixed') => `/v1/calls/${callId}/recording/${track}`;
const bytes = async (answer: Response | Promise<Response>) =>
  Buffer.from(await (await answer).arrayBuffer());

test('a track is as long as the record says, and sounds only while its speaker speaks', async () => {
  const { recording, transcriptSegments = [] } = await shown('call-zoe');
  const file = await bytes(maya.fetch(audio('call-zoe', 'owner')));
  expect(file.toString('latin1', 8, 12)).toBe('WAVE');
  // The samples begin after the 44 bytes of the WAV header.
  const sound = file.subarray(44);
  // The header holds the bytes per second at offset 28, so the division gives the length in
  // seconds.
  expect(sound.length / file.readUInt32LE(28)).toBe(recording?.playbackDurationSeconds);
  // There are 8 bytes to a millisecond, and 128 is silence in unsigned 8-bit samples. A segment
  // without times gives an empty slice and counts as silent.
  const heard = transcriptSegments.map(({ startedAtMs = 0, endedAtMs = 0 }) =>
    sound.subarray(startedAtMs * 8, endedAtMs * 8).some((sample) => sample !== 128),
  );
  expect(heard).toEqual([false, false, false, true, false, true, false]);
});

// The last two columns are the matching subarray bounds. A range includes its last byte but
// subarray excludes its end, so 10-19 becomes 10 to 20. A start past the end of the file gets 416
// and no bytes.
test.each([
  ['bytes=10-19', 206, 10, 20],
  ['bytes=100-', 206, 100, undefined],
  ['bytes=-5', 206, -5, undefined],
  ['bytes=99999999-', 416, 0, 0],
])('%s is answered with %i', async (Range, status, from, to) => {
  const whole = await bytes(maya.fetch(audio('call-courier')));
  const answer = await maya.fetch(audio('call-courier'), { Range });
  expect(answer.status).toBe(status);
  expect((await bytes(answer)).equals(whole.subarray(from, to))).toBe(true);
});

test('audio that was deleted or has expired is refused', async () => {
  await maya.post('/v1/calls/call-hannah/recording/delete');
  expect((await shown('call-hannah')).recording).toMatchObject({ deletion: { reason: 'manual' } });
  expect((await maya.fetch(audio('call-hannah'))).status).toBe(410);
  // This recording is fetched before and after the clock moves, so the 410 below comes from the
  // passed time alone.
  expect((await maya.fetch(audio('call-lucia'))).status).toBe(200);
  await turn(sandbox, '/clock', { ms: 6 * 24 * 3_600_000 });
  expect((await maya.fetch(audio('call-lucia'))).status).toBe(410);
});

test('audio that is kept until the review goes a day after it', async () => {
  await turn(sandbox, '/calls/change', {
    callId: 'call-hannah',
    change: { audioRetention: 'after-review' },
  });
  await maya.post('/v1/calls/call-hannah/review');
  // The review alone doesn't remove the audio; it only sets the day's wait going.
  expect((await shown('call-hannah')).recording).toMatchObject({ status: 'ready' });
  await turn(sandbox, '/clock', { ms: 24 * 3_600_000 });
  expect((await shown('call-hannah')).recording).toMatchObject({
    status: 'expired',
    deletion: { reason: 'after-review' },
  });
});

test('a shared call plays for members by the personal path, and for nobody else', async () => {
  const priya = await signedIn(sandbox, 'priya');
  // Promise.all keeps the order of the ids, so each status belongs to the call at the same place.
  const statuses = ['call-museum', 'call-plumber', 'call-hannah'].map(
    async (id) => (await priya.fetch(audio(id))).status,
  );
  expect(await Promise.all(statuses)).toEqual([200, 403, 404]);
});

test('a regeneration takes a while, in which the call can’t be reviewed', async () => {
  const speakerLabels = [{ speakerId: 'voice-remote', names: ['Hannah'] }];
  await maya.post('/v1/calls/call-hannah/transcript-regenerations', { speakerLabels });
  expect((await shown('call-hannah')).postCallStatus).toBe('processing');
  // A review would judge a transcript that is about to be replaced, so it is refused meanwhile.
  expect((await maya.post('/v1/calls/call-hannah/review')).status).toBe(409);
  // The regeneration runs on a plain timer of 3000 ms, so the test waits just longer than that in
  // real time and needs the raised timeout.
  await new Promise((resolve) => setTimeout(resolve, 3100));
  await maya.post('/v1/calls/call-hannah/review');
  expect(await shown('call-hannah')).toMatchObject({
    postCallStatus: 'complete',
    transcript: expect.stringContaining('Hannah: Oh, hello.'),
    transcriptReviewedAt: expect.any(Number),
  });
}, 15_000);

test('the Spanish call is translated, and any other text is marked', async () => {
  const translate = async (text: string) => (await maya.post('/v1/translate', { text })).body.text;
  const lines = (await translate((await shown('call-lucia')).transcript)).split('\n');
  expect(lines.length).toBeGreaterThan(80);
  expect(lines.at(-1)).toBe('Maya: See you soon!');
  // None of this text is in the table, so it comes back unchanged behind the mark.
  expect(await translate('Hej då')).toBe('[Not translated] Hej då');
});
