import { randomUUID } from 'node:crypto';
import { type Client, signedIn, turn } from '../../client';
import { Sandbox } from '../../sandbox';

const family = '/v1/workspaces/workspace%3Afamily';

test('a newcomer learns of nobody who was texted before she came', async () => {
  const sandbox = await Sandbox.start({ demo: {} });
  const [maya, priya] = await Promise.all([signedIn(sandbox), signedIn(sandbox, 'priya')]);
  const send = async (by: Client, command: object) => {
    const expectedRevision = (await maya.get(family)).body.workspace.revision;
    await by.post(`${family}/commands`, { requestId: randomUUID(), expectedRevision, command });
  };
  await send(maya, {
    type: 'invite',
    recipient: 'priya@zandle.example',
    role: 'member',
  });
  const [invitation] = (await priya.get('/v1/workspaces')).body.invitations;
  await send(priya, { type: 'accept_invitation', invitationId: invitation.id });
  await turn(sandbox, '/texts/receive', {
    account: 'workspace:family',
    from: '+12025550101',
    text: 'Hi',
  });

  const seenBy = async (by: Client) => (await by.get(`${family}/vizez/workspace`)).body;
  expect(await seenBy(maya)).toMatchObject({ conversationReads: [{}], threadClaims: [{}] });
  expect(await seenBy(priya)).toMatchObject({
    messages: [{ text: 'Hi' }],
    conversationReads: [],
    threadClaims: [],
  });
});
