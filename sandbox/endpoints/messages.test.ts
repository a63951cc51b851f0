/*
 * Checks how texts are sent and how received attachments are served, each test in a fresh sandbox.
 * Switches decide how the next text ends or let one arrive, and the client then sees the result as
 * the app would.
 */
import { type Client, signedIn, turn } from '../client';
import { Sandbox } from '../sandbox';

const reply = { requestId: 'reply-0001', lineId: 'line-maya', to: '+12025550119', text: 'Yes' };

let sandbox: Sandbox;
let maya: Client;
beforeEach(async () => {
  sandbox = await Sandbox.start({ demo: {} });
  maya = await signedIn(sandbox);
});

// Each row pairs an outcome set for the next text with what the answer must contain besides its
// status.
test.each([
  [{ status: 'queued' }, { providerSid: expect.any(String) }],
  [{ status: 'uncertain' }, { error: expect.stringContaining('not confirmed') }],
  [{ status: 'uncertain', gaveUp: true }, { unconfirmedAt: expect.any(Number) }],
  [{ status: 'sending_failed', errorCode: '40002' }, { error: expect.stringContaining('spam') }],
])('the next text is answered and stored as %j, and only that one', async (outcome, details) => {
  await turn(sandbox, '/texts/next', outcome);
  const { body } = await maya.post('/v1/messages', reply);
  expect(body).toMatchObject({ status: outcome.status, ...details });
  // The newest message in the workspace equals the answer exactly, so what was told is also what
  // was stored.
  expect((await maya.get('/v1/workspace')).body.messages.at(-1)).toEqual(body);
  // A new request id makes this a second text, not a repeat. It is sent normally, since the
  // planned outcome was used up.
  const after = await maya.post('/v1/messages', { ...reply, requestId: 'reply-0002' });
  expect(after.body.status).toBe('sent');
});

test('what comes with a text is served to those who may read the text', async () => {
  const text = { account: 'workspace:family', from: '+12025550101', media: ['lake', 'voice-note'] };
  await turn(sandbox, '/texts/receive', text);
  const { messages } = (await maya.get('/v1/workspaces/workspace%3Afamily/vizez/workspace')).body;
  const [picture, sound] = messages.at(-1).media;
  const start = Buffer.from(await (await maya.fetch(picture.url)).arrayBuffer());
  // JPEG data begins with the bytes ff d8.
  expect(start.toString('hex', 0, 2)).toBe('ffd8');
  expect((await maya.fetch(sound.url)).headers.get('Content-Type')).toBe('audio/wav');
  // Being signed in is not enough: this account may not read the text, so it may not fetch the
  // picture.
  expect((await (await signedIn(sandbox, 'priya')).fetch(picture.url)).status).toBe(403);
});
