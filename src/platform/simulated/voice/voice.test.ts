/*
 * Runs the simulated phone against a real local HTTP server that plays the voice service. The
 * server keeps the phone's event stream in `stream`, through which `send` pushes events, and notes
 * each accepted report in `reports` as its type and call id. Tests act on the phone's module, wait
 * with `until` for the state to follow, and then compare the reports in order. Each test gets a
 * new phone, bound and registered before it starts.
 */
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { json } from 'node:stream/consumers';
import type { LineAdmission, LineEvent, LineReport } from '../lineProtocol';
import { createSimulatedPhone, type SimulatedPhone } from '../phone';

const ring = {
  type: 'ring',
  callId: 'a',
  invitationId: 'a1',
  generation: 1,
  number: '+1202',
} as const;
const admission: LineAdmission = {
  callId: 'b',
  generation: 2,
  participantIdentity: 'owner',
  media: { backend: 'simulated' },
};

let stream: ServerResponse;
let reports: string[];
let phone: SimulatedPhone;

/**
 * Answers by method, token and call id, whatever the path. A GET stays open as the event stream;
 * its headers are flushed so that the phone's `fetch` resolves before any event is written.
 */
const service = createServer(async (request, response) => {
  if (request.headers.authorization === 'Bearer stale') return void response.writeHead(401).end();
  if (request.method === 'GET') return (stream = response).flushHeaders();
  const { type, callId } = (await json(request)) as LineReport;
  reports.push(`${type} ${callId}`);
  if (callId === 'taken') response.writeHead(409).end('{"error":"Answered elsewhere."}');
  else response.end('{"generation":1,"participantIdentity":"callee"}');
});

const send = (event: LineEvent) => stream.write(`data: ${JSON.stringify(event)}\n\n`);

/**
 * Has no limit of its own: a condition that never holds runs into the test's timeout.
 */
async function until(holds: () => boolean) {
  while (!holds()) await new Promise((resolve) => setTimeout(resolve, 5));
}

const reaches = (status: string) => until(() => phone.voiceState().status === status);

const state = (): Record<string, unknown> => phone.voiceState();

const letsGo = () => until(() => !state().hasSystemCall);

async function join() {
  const id = await phone.module.connectVoice(admission);
  await phone.module.provideVoiceMedia(id, admission);
  return id;
}

// Port 0 lets the system choose a free one, which `beforeEach` reads back.
beforeAll(() => new Promise<void>((listening) => service.listen(0, listening)));
// The event stream is a response that never finishes by itself, so its connection has to be closed
// by force.
afterAll(() => service.close().closeAllConnections());

beforeEach(async () => {
  reports = [];
  phone = createSimulatedPhone();
  phone.microphone = 'granted';
  const { port } = service.address() as AddressInfo;
  // Binding comes first, because registering without an owner is refused.
  await phone.module.bindVoiceOwner('maya', 'device', `http://127.0.0.1:${port}/vizez-api`);
  await phone.module.registerVoice('token');
});
afterEach(() => phone.module.disconnectVoice());

test('a call rings, is answered, turns a second caller away and is stopped', async () => {
  send(ring);
  await reaches('incoming');
  await phone.module.answerVoiceForCall('a');
  await reaches('connected');
  expect(phone.voiceState()).toMatchObject({ audioReady: true, participantIdentity: 'callee' });

  send({ ...ring, callId: 'c', invitationId: 'c1' });
  // The end of the ringing is not the end of the call that was taken.
  send({ type: 'stop', callId: 'a', invitationId: 'a1' });
  // The decline of 'c' is the third report, after 'answered a' and 'connected a'. Waiting for it
  // fixes the place of the digit in the order checked below.
  await until(() => reports.length === 3);
  await phone.module.sendDigit('5');
  send({ type: 'stop', callId: 'a' });
  await reaches('ended');
  await letsGo();
  expect(phone.voiceState()).toMatchObject({ sid: 'a', registered: true });
  expect(reports).toEqual(['answered a', 'connected a', 'declined c', 'digit a']);
});

test('a ring is declined, taken elsewhere, or known to be over', async () => {
  send(ring);
  await reaches('incoming');
  await phone.module.endVoiceForCall('a');

  // The service answers 409 to any report about this call id, and the text of that answer becomes
  // the error in the state.
  send({ ...ring, callId: 'taken' });
  await reaches('incoming');
  await phone.module.answerVoice();
  expect(phone.voiceState()).toMatchObject({ status: 'failed', error: 'Answered elsewhere.' });

  send({ ...ring, invitationId: 'a2' });
  await reaches('incoming');
  const ended = (invitationId: string) =>
    phone.module.reconcileIncomingVoice({
      calls: [{ id: 'a', endedInvitations: [{ invitationId }] }],
    });
  // The ring now showing has invitation 'a2', so the end of 'a1' must leave it alone although the
  // call id is the same.
  await ended('a1');
  expect(phone.voiceState().status).toBe('incoming');
  await ended('a2');
  expect(phone.voiceState().status).toBe('ended');
  expect(reports).toEqual(['declined a', 'answered taken']);
});

test('an admission shows at once, its audio follows or fails', async () => {
  await join();
  expect(phone.voiceState()).toMatchObject({ status: 'connecting', sid: 'b', mediaGeneration: 2 });
  await reaches('connected');
  await expect(join()).rejects.toMatchObject({ code: 'VOICE_BUSY' });
  await phone.module.endVoice();
  await letsGo();

  phone.audioFails = true;
  await join();
  // The first call gave two reports, 'connected b' and 'hung up b'. The third is 'lost b', from
  // the call whose audio failed.
  await until(() => reports.length === 3);
  expect(phone.voiceState().status).toBe('failed');
  expect(reports).toEqual(['connected b', 'hung up b', 'lost b']);
});

test('Android holds a call for a moment after its leg is over', async () => {
  // Long enough for the checks and events below to fall while the system call is still ending.
  phone.endingMs = 30;
  const told: string[] = [];
  phone.conversations.addListener(
    'conversationsChanged',
    (change: { conversations: { status: string }[] }) =>
      told.push(change.conversations.map(({ status }) => status).join()),
  );
  const id = await join();
  await reaches('connected');
  send({ type: 'stop', callId: 'b' });
  await reaches('ended');
  expect(phone.voiceState()).toMatchObject({ hasSystemCall: true, systemCallId: id });
  await expect(phone.module.endVoiceForCall('b')).rejects.toMatchObject({ code: 'CALL_FAILED' });
  await expect(phone.module.endVoice()).rejects.toMatchObject({ code: 'NO_CALL' });
  await expect(phone.module.endVoicePlacement(id)).rejects.toMatchObject({ code: 'NO_CALL' });
  await expect(join()).rejects.toMatchObject({ code: 'VOICE_BUSY' });

  // Whoever calls in that moment is heard right after it, unless they have given up.
  send({ ...ring, callId: 'c', invitationId: 'c1' });
  // The ring of 'c' is only waiting at this point, so its stop removes it and the ring of 'a' is
  // the one heard later.
  send({ type: 'stop', callId: 'c', invitationId: 'c1' });
  send(ring);
  await reaches('incoming');
  expect(state().sid).toBe('a');
  expect(told.slice(-4)).toEqual(['ending', 'ended', '', 'ringing']);
  expect(reports).toEqual(['connected b']);
});

test('an offline phone tells nothing, and a kept system call blocks it until a retry works', async () => {
  Object.assign(phone, { offline: true, keepsSystemCall: true });
  // Joining works offline, but `report` returns before posting, which is why the list stays empty
  // at the end.
  const id = await join();
  await reaches('connected');
  await phone.module.endVoice();
  await until(() => state().teardownError !== undefined);
  expect(phone.conversations.snapshot()).toMatchObject([{ id, status: 'ended' }]);
  await expect(join()).rejects.toMatchObject({ code: 'VOICE_BUSY' });
  await expect(phone.module.retrySystemCallEnd(id)).rejects.toMatchObject({ code: 'CALL_FAILED' });
  phone.keepsSystemCall = false;
  await phone.module.retrySystemCallEnd(id);
  expect(phone.voiceState()).toMatchObject({ hasSystemCall: false, teardownError: undefined });
  expect(reports).toEqual([]);
});

test('registration lasts through a new token, and as long as the line', async () => {
  const seen = jest.fn();
  phone.module.addListener('onVoiceState', seen);
  await phone.module.rotateVoiceToken('next');
  // The line was open throughout the change of token, so no new state was emitted.
  expect(seen).not.toHaveBeenCalled();
  // Ending the response ends the phone's reader, and with it the registration.
  stream.end();
  await until(() => !phone.voiceState().registered);
  await expect(phone.module.registerVoice('stale')).rejects.toMatchObject({
    code: 'VOICE_CONNECT',
  });
  // Binding doesn't connect, so this address needn't lead anywhere. The different account is what
  // makes it a reset.
  expect(await phone.module.bindVoiceOwner('jonas', 'device', 'http://other')).toBe('reset');
});

test('the sound follows a headset that comes and goes', async () => {
  await join();
  const route = () =>
    (phone.voiceState() as { audioEndpoint?: { type: string } }).audioEndpoint?.type;
  phone.headset(true);
  expect(route()).toBe('bluetooth');
  await phone.module.speakerVoice(true);
  // Turning the speaker off returns the sound to the connected headset, not to the earpiece.
  await phone.module.speakerVoice(false);
  expect(route()).toBe('bluetooth');
  phone.headset(false);
  expect(route()).toBe('earpiece');
  await expect(phone.module.selectVoiceAudioEndpoint('headset')).rejects.toMatchObject({
    code: 'AUDIO_ROUTE',
  });
});
