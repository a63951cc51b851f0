/*
 * Checks how an owner takes a call over from the assistant, in the two forms such a call can have.
 * In a room the owner joins by connecting a device, while on a carrier call the owner's phone is
 * rung first. Both groups start from an assistant call that has just been answered and hold one
 * rule in common: the assistant stays on until the owner has really connected, and an attempt that
 * fails gives the call back.
 */
import { callId, setStage, type Stage, type TestPhone } from './calls.fixture';

let stage: Stage;
let phone: TestPhone;

async function assistantCalls(room: boolean) {
  stage = await setStage();
  phone = await stage.phone();
  // The plan has to be set before the call is placed, as placing it uses the plan up.
  await stage.turn('/calls/next', { room, hold: true });
  await stage.place({ objective: 'Book a table.' });
  // Just long enough for the answer: the assistant starts after 1,000 ms and the other side picks
  // up 3,000 ms later.
  await stage.pass(4000);
}

/**
 * The default is looked up at each call, so it is the phone that beforeEach has made for the
 * running test.
 */
const takeOver = (by = phone, requestId = 'takeover-0001') =>
  by.post('/v1/calls/takeover', { requestId });
const ownerAlone = {
  participation: 'owner_active',
  assistantJoined: false,
  assistantStatus: 'off',
};

describe('a room call', () => {
  beforeEach(() => assistantCalls(true));

  test('a takeover holds off a second device until it is left', async () => {
    const tablet = await stage.phone('tablet-0001');
    expect((await takeOver()).body).toMatchObject({
      assistantStatus: 'active',
      takeover: { requestId: 'takeover-0001' },
    });
    // Repeating the same request id is accepted, so a client may retry; a different id from the
    // tablet is refused while the first is open.
    expect((await takeOver()).status).toBe(200);
    expect((await takeOver(tablet, 'takeover-0002')).body.error).toBe(
      'Another owner admission is still being checked. Finish it before joining again.',
    );
    // Leaving with the id of the open takeover clears it, which is what lets the tablet's request
    // through next.
    await phone.post('/v1/calls/leave', { requestId: 'takeover-0001' });
    expect(await phone.heard()).toEqual(['stop']);

    await takeOver(tablet, 'takeover-0002');
    await tablet.post('/v1/calls/room');
    // Entering the room is not enough. The assistant goes off when the tablet reports that it has
    // connected.
    expect((await stage.call()).assistantStatus).toBe('active');
    await tablet.report('connected');
    expect(await stage.call()).toMatchObject(ownerAlone);
    expect(await stage.call()).not.toHaveProperty('takeover');
    // With the tablet's owner on the call there is no assistant left to take over from, so even
    // the first id is now a conflict.
    expect((await takeOver()).status).toBe(409);
    await tablet.report('hung up');
    expect((await stage.call()).status).toBe('completed');
  });

  test('hanging up before the takeover has connected leaves the assistant on', async () => {
    await takeOver();
    // A hang-up from a device that has not connected withdraws the takeover, where the same report
    // from the connected tablet above ends the call.
    await phone.report('hung up');
    expect(await stage.call()).toMatchObject({
      status: 'in-progress',
      participation: 'assistant_active',
    });
  });

  test('an end that has not seen the takeover is refused', async () => {
    const end = (participation: string) =>
      stage.maya.post('/v1/calls/end', {
        id: callId,
        mediaGeneration: 1,
        expectedAssistant: { joined: true, status: 'active', participation },
      });
    await takeOver();
    // The client still expects 'assistant_active', but the takeover has moved participation to
    // 'owner_requested'. The end goes through once it names that state.
    expect((await end('assistant_active')).body.error).toBe(
      'This assistant call changed. Check its current state before ending it.',
    );
    expect((await stage.call()).status).toBe('in-progress');
    await end('owner_requested');
    expect((await stage.call()).status).toBe('completed');
  });

  test('a takeover in the middle of a screening is not undone by its deadline', async () => {
    const id = await stage.ring({ hold: true });
    await phone.post('/v1/calls/takeover', { callId: id, requestId: 'takeover-0001' });
    await phone.report('connected', id);
    // Two minutes give the screening's deadline time to pass, and its timer must then leave the
    // owner's call as it is.
    await stage.pass(120_000);
    expect(await stage.call(id)).toMatchObject({ status: 'in-progress', ...ownerAlone });
  });
});

describe('a carrier call', () => {
  beforeEach(() => assistantCalls(false));

  test('an owner who takes over is rung, answers and is on the call', async () => {
    expect((await takeOver()).body).toMatchObject({
      participation: 'owner_requested',
      takeover: { requestId: 'takeover-0001', requestedBy: 'owner' },
    });
    // The same id may be sent again here too, but a new one is refused even from the same phone.
    expect((await takeOver()).status).toBe(200);
    expect((await takeOver(phone, 'takeover-0002')).body.error).toBe(
      'Another step-in request is already in progress.',
    );
    expect(await phone.heard()).toEqual(['ring']);
    await phone.report('answered');
    // Answering is a step of its own: participation reads 'bridging_owner' until the phone
    // connects, and only then is the assistant off.
    expect((await stage.call()).participation).toBe('bridging_owner');
    await phone.report('connected');
    expect(await stage.call()).toMatchObject(ownerAlone);
    expect(await stage.call()).not.toHaveProperty('takeover');
  });

  test('a takeover that nobody answers in time gives the call back to the assistant', async () => {
    await takeOver();
    await stage.pass(30_000);
    // Nothing was read in between, so one reading returns both the ring and the stop that came
    // when the time ran out.
    expect(await phone.heard()).toEqual(['ring', 'stop']);
    expect((await stage.call()).participation).toBe('assistant_active');
    expect(await stage.call()).not.toHaveProperty('takeover');
  });
});
