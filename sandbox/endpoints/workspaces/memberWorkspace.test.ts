/*
 * Checks that a member's view of a shared account holds what is open to them and no more, first in
 * the whole workspace and then in sync pages. Each test starts its own demo sandbox, so neither
 * sees the other's texts.
 */
import { randomUUID } from 'node:crypto';
import type { SyncChange } from '@/domain/sync';
import { type Client, signedIn, turn } from '../../client';
import { Sandbox } from '../../sandbox';

/**
 * The path has the colon encoded; the switches below take the same id plain, as workspace:family.
 */
const family = '/v1/workspaces/workspace%3Afamily';

test('a newcomer learns of nobody who was texted before she came', async () => {
  const sandbox = await Sandbox.start({ demo: {} });
  const [maya, priya] = await Promise.all([signedIn(sandbox), signedIn(sandbox, 'priya')]);
  const send = async (by: Client, command: object) => {
    // Read anew for each command, as the one before may have raised it, and read as Maya, since
    // Priya isn't a member until she has accepted.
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
  // Maya's answer proves that a marker and a claim exist, so Priya's empty lists must come from
  // the cut.
  expect(await seenBy(maya)).toMatchObject({ conversationReads: [{}], threadClaims: [{}] });
  expect(await seenBy(priya)).toMatchObject({
    messages: [{ text: 'Hi' }],
    conversationReads: [],
    threadClaims: [],
  });
});

test('pages bring a member what is open to them, and after a cursor only what is new', async () => {
  const sandbox = await Sandbox.start({ demo: {} });
  const maya = await signedIn(sandbox);
  const pageAfter = async (cursor: string) =>
    (await maya.get(`${family}/vizez/sync?cursor=${cursor}`)).body;
  const { calls, messages, membershipId } = (await maya.get(`${family}/vizez/workspace`)).body;
  const first = await pageAfter('');
  // Values of one kind in the order of the page, which must equal that of the workspace lists.
  const brought = (kind: string) =>
    first.changes.flatMap((change: SyncChange) => (change.kind === kind ? change.value : []));
  expect([brought('call'), brought('message')]).toEqual([calls, messages]);
  expect(first).toMatchObject({ reset: true, more: false, head: { membershipId } });

  const account = 'workspace:family';
  await turn(sandbox, '/texts/receive', { account, from: '+12025550101', text: 'Hi' });
  const { reset, changes } = await pageAfter(first.cursor);
  // Arrays must match in length too, so the text has to be the only change.
  expect([reset, changes]).toMatchObject([false, [{ kind: 'message', value: { text: 'Hi' } }]]);

  await turn(sandbox, '/sync/reset', { account });
  // This cursor worked before the reset; now it brings a page that starts over.
  expect(await pageAfter(first.cursor)).toMatchObject({ reset: true });
});
