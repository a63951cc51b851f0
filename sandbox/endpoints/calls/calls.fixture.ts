/*
 * Sets up what tests of calls share: a sandbox with a signed-in client, steps that ring, place and
 * read calls, and simulated devices. A device first gets a token from the voice session, then
 * opens its event stream with it and reports its presence. Its events gather in the background
 * until `heard` hands them out, while the last ring's invitation is kept for `report`.
 */
import type { SyncedCall } from '@/domain/sync/workspaceRecords';
import { type LineEvent, linePaths } from '@/platform/simulated/lineProtocol';
import { type Client, type Person, signedIn, turn } from '../../client';
import { resetClock } from '../../clock';
import { Sandbox, type SandboxOptions } from '../../sandbox';

export const friend = '+12025550119';
/**
 * Placed calls send this as their request id, and `call`, `report` and `post` look for a call
 * under it unless told otherwise.
 */
export const callId = 'request-0001';

export type Stage = Awaited<ReturnType<typeof setStage>>;
export type TestPhone = Awaited<ReturnType<typeof register>>;

// Runs after each test of a file that imports this one, so time passed in one test does not carry
// over into the next.
afterEach(resetClock);

/** A sandbox with Maya signed in, and the steps that tests of calls are made of. */
export async function setStage(options?: SandboxOptions) {
  const sandbox = await Sandbox.start(options);
  const maya = await signedIn(sandbox);
  const flip = (path: string, body?: object) => turn(sandbox, path, body);
  return {
    sandbox,
    maya,
    turn: flip,
    pass: (ms: number) => flip('/clock', { ms }),
    ring: async (wish: object = {}) => ((await flip('/calls/ring', wish)) as SyncedCall).id,
    place: (fields: object = {}) =>
      maya.post('/v1/calls', {
        requestId: callId,
        lineId: 'line-maya',
        destination: friend,
        ...fields,
      }),
    // Reads the call from the workspace as the app would, not from the sandbox's store.
    async call(id = callId, workspace = '/v1/workspace'): Promise<SyncedCall> {
      const { calls } = (await maya.get(workspace)).body;
      return calls.find((call: SyncedCall) => call.id === id);
    },
    phone: async (deviceId = 'phone-0001', platform = 'android', person?: Person) =>
      register(sandbox, person ? await signedIn(sandbox, person) : maya, deviceId, platform),
  };
}

/** A device with an open line and a fresh presence. */
async function register(sandbox: Sandbox, client: Client, deviceId: string, platform: string) {
  const session = { deviceId, deviceLabel: deviceId };
  const { token } = (await client.post('/v1/voice/session', session)).body;
  const headers = { Authorization: `Bearer ${token}` };
  const stream = await sandbox.app.request(linePaths.events, { headers });
  const reader = stream.body!.pipeThrough(new TextDecoderStream()).getReader();
  let events: LineEvent[] = [];
  let invitationId: string | undefined;
  // Deliberately not awaited: the loop runs until the stream ends, and the test goes on beside it.
  void (async () => {
    for (let frame = await reader.read(); !frame.done; frame = await reader.read()) {
      // Skips frames without data, such as the `: open` with which a line begins. Each chunk is
      // taken for one whole frame, which holds because the line enqueues one frame per write.
      if (!frame.value.startsWith('data:')) continue;
      const event: LineEvent = JSON.parse(frame.value.slice(5));
      // Outlives the emptying of `events`, so a test can still answer a ring that has long
      // stopped.
      if (event.type === 'ring') invitationId = event.invitationId;
      events.push(event);
    }
  })();
  await client.post('/v1/devices/presence', {
    deviceId,
    platform,
    transport: { state: 'registered', path: 'foreground' },
    push: { state: 'ready', path: 'android-fcm-durable' },
    doNotDisturb: 'inactive',
  });
  // Gives the reading loop a turn, so that events already sent are in `events` before anyone
  // looks.
  const arrived = () => new Promise((resolve) => setImmediate(resolve));

  return {
    client,
    close: () => reader.cancel().then(arrived),
    /** The types of what came over the line since this was last asked. */
    async heard(): Promise<string[]> {
      await arrived();
      const types = events.map(({ type }) => type);
      events = [];
      return types;
    },
    invitationId: () => invitationId,
    /** An answer or a decline is about the last ring. */
    async report(type: string, id = callId) {
      // A ring sent just before has to arrive first, or the report would name the invitation
      // before it.
      await arrived();
      const body = JSON.stringify({ type, callId: id, invitationId });
      const answer = await sandbox.app.request(linePaths.reports, {
        method: 'POST',
        headers,
        body,
      });
      return { status: answer.status, body: await answer.json() };
    },
    /** A command of the app on this device. */
    post: (path: string, body: object = {}) => client.post(path, { callId, deviceId, ...body }),
  };
}
