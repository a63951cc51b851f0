/*
 * Tests the move of a call from one phone to another: the commit, the ways a move can fail and
 * which device may ask for one. Before each test the first phone gets an answered call whose other
 * side is told to hold, so that it does not end by itself. A helper begins a move from the second
 * phone and gives back a function for the later steps.
 */
import { callId, setStage, type Stage, type TestPhone } from './calls.fixture';

let stage: Stage;
let first: TestPhone;
let second: TestPhone;

/** A direct call that the first phone has. */
beforeEach(async () => {
  stage = await setStage();
  first = await stage.phone('phone-0001');
  second = await stage.phone('phone-0002');
  await stage.turn('/calls/next', { hold: true });
  await stage.place();
  await first.post('/v1/calls/room');
  await first.report('connected');
  await stage.pass(3000);
});

async function beginMove(id = callId) {
  const request = { callId: id, requestId: 'move-0001' };
  const { body: admission } = await second.post('/v1/calls/move', request);
  // The admission brings the participantIdentity by which the service finds the seat.
  const step = (path: string, stage?: string) =>
    second.post(`/v1/calls/move/${path}`, { ...request, ...admission, audioReady: true, stage });
  return { admission, step };
}

test('a move commits within its generation, and stops the phone it left', async () => {
  const { admission, step } = await beginMove();
  expect(admission).toMatchObject({ callId, generation: 1, media: { backend: 'simulated' } });
  // Asking again finds the seat that was already given, so the identity in the admission is the
  // same.
  expect((await beginMove()).admission).toEqual(admission);
  expect((await second.post('/v1/calls/move', { requestId: 'move-0002' })).body.error).toBe(
    'The previous device move is still being checked.',
  );
  await second.report('connected');
  expect((await step('confirm', 'prepare-capture')).body.ownerAudio).toMatchObject({
    label: 'phone-0001',
    movingTo: 'phone-0002',
  });
  const committed = await step('confirm', 'commit');
  expect(committed.body).toMatchObject({ mediaGeneration: 1, ownerAudio: { label: 'phone-0002' } });
  expect(committed.body.ownerAudio).not.toHaveProperty('movingTo');
  // The second phone is the holder by now, so a repeated commit is answered and not refused.
  expect((await step('confirm', 'commit')).status).toBe(200);
  expect([await first.heard(), await second.heard()]).toEqual([['stop'], []]);

  // The first phone lost its seat at the commit, so its hanging up no longer ends the call.
  await first.report('hung up');
  expect((await stage.call()).status).toBe('in-progress');
  await second.report('hung up');
  expect((await stage.call()).status).toBe('completed');
});

test.each(['cancel', 'lost', 'hung up', 'silence'])(
  'a move that ends by %s leaves the audio where it was',
  async (ending) => {
    const { step } = await beginMove();
    if (ending === 'cancel') await step('cancel');
    else if (ending === 'silence') await stage.pass(30_000);
    else await second.report(ending);
    expect((await step('confirm', 'commit')).status).toBe(409);
    const { status, ownerAudio } = await stage.call();
    expect([status, ownerAudio?.label, ownerAudio?.movingTo]).toEqual([
      'in-progress',
      'phone-0001',
      undefined,
    ]);
    expect(await first.heard()).toEqual([]);
    // A lost phone's seat is only vacated, without a word to it; the other endings dismiss the
    // seat, which sends the stop.
    expect(await second.heard()).toEqual(ending === 'lost' ? [] : ['stop']);
  },
);

test('a device neither moves a call to itself nor enters one unasked', async () => {
  expect((await first.post('/v1/calls/move', { requestId: 'move-0001' })).body.error).toBe(
    'This call is already on this device.',
  );
  expect((await second.post('/v1/calls/room')).status).toBe(409);
});

test('a call on a device that is not there can be moved here', async () => {
  const id = await stage.ring({ answeredBy: 'another device' });
  expect((await stage.call(id)).ownerAudio).toMatchObject({ kind: 'device', label: 'Tablet' });
  const { step } = await beginMove(id);
  expect((await step('confirm', 'commit')).body.ownerAudio.label).toBe('phone-0002');
});
