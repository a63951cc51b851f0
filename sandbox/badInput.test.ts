/*
 * Sends malformed or clashing requests as one signed-in person and checks that they are refused
 * and, where a record is at stake, that nothing is stored. The tests share one sandbox, so what
 * one stores or switches on is there for the next.
 */
import { type Client, signedIn, turn } from './client';
import { Sandbox } from './sandbox';

let sandbox: Sandbox;
let maya: Client;
beforeAll(async () => {
  sandbox = await Sandbox.start({ demo: {} });
  maya = await signedIn(sandbox);
});

const workspace = async () => (await maya.get('/v1/workspace')).body;

test.each([
  ['/v1/sms/reply-status', null],
  ['/v1/sms/invitations', []],
  ['/v1/numbers/portability', { number: 5 }],
  ['/v1/numbers/search-near', { number: ['+12025550101'] }],
  ['/v1/calls/%E0%A4%A/review', {}],
])('%s refuses %j as a bad request', async (path, body) => {
  // The fault is for a path that no row asks for, so the 400 has to come through while one is set.
  await turn(sandbox, '/faults', { path: '/v1/calls/:id/elsewhere', status: 503 });
  expect((await maya.post(path, body)).status).toBe(400);
});

test.each([
  ['/v1/messages', { requestId: 'text-elena-1', text: 'Gone' }],
  ['/v1/calls', { requestId: 'call-hannah', mode: 'delegate', objective: 'Say hello.' }],
])('%s never takes the id of a stored record', async (path, body) => {
  // Compared as a whole afterwards, so a change anywhere in the workspace's answer fails the test.
  const before = await workspace();
  const to = '+12025550119';
  const answer = await maya.post(path, { ...body, lineId: 'line-maya', to, destination: to });
  expect(answer).toMatchObject({ status: 409 });
  expect(await workspace()).toEqual(before);
});

test('a purchase with a label that is none stores nothing', async () => {
  const [offer] = (await maya.post('/v1/numbers/search', { country: 'US' })).body.numbers;
  // The rest of the offer is as the search gave it, which leaves the label as the reason to
  // refuse.
  expect((await maya.post('/v1/numbers/purchase', { ...offer, label: {} })).status).toBe(400);
  expect((await workspace()).numberAcquisitions).toEqual([]);
});
