/*
 * Takes a family of three through the life of a shared account: joining, rights, conversations,
 * changes at once, leaving, and releasing and buying numbers. The tests share one sandbox and
 * build on each other in the order written. The released line, for example, leaves only `mobile`
 * to Jonas because the test before it opened that line to everyone. A test moved or run alone may
 * therefore fail.
 */
import { randomUUID } from 'node:crypto';
import { signedIn, turn } from '../../client';
import { phoneOf } from '../../phone';
import { Sandbox } from '../../sandbox';

type Client = Awaited<ReturnType<typeof signedIn>>;

const friend = '+12025550101';
const neighbour = '+12025550102';

let sandbox: Sandbox;
let maya: Client;
let jonas: Client;
let priya: Client;
let family: string;

/** Sends a command at the revision its sender sees now. */
async function command(by: Client, change: Record<string, unknown>) {
  return by.post(`${family}/commands`, {
    requestId: randomUUID(),
    expectedRevision: await revision(by),
    command: change,
  });
}

async function revision(by: Client): Promise<number> {
  // Someone invited sees the revision only in the invitation. A member finds the shared workspace
  // second in the list, after the one of their own.
  const { workspaces, invitations } = (await by.get('/v1/workspaces')).body;
  return (workspaces[1] ?? invitations[0]).revision;
}

async function accept(by: Client) {
  const [invitation] = (await by.get('/v1/workspaces')).body.invitations;
  return command(by, { type: 'accept_invitation', invitationId: invitation.id });
}

const idsOf = (records: { id: string }[]) => records.map(({ id }) => id);

/** Maya's family: Jonas runs it with her, Priya is a member. One line is everyone's, one is Priya's. */
beforeAll(async () => {
  sandbox = await Sandbox.start();
  [maya, jonas, priya] = await Promise.all([
    signedIn(sandbox, 'maya'),
    signedIn(sandbox, 'jonas'),
    signedIn(sandbox, 'priya'),
  ]);
  const request = { requestId: randomUUID(), kind: 'family', name: 'Lindqvist' };
  const { workspaceId } = (await maya.post('/v1/workspaces', request)).body;
  family = `/v1/workspaces/${encodeURIComponent(workspaceId)}`;
  for (const [id, number] of [
    ['home', '+12025550120'],
    ['mobile', '+12025550121'],
  ] as const) {
    // The lines are put straight into the account's phone, so no purchase is needed before they
    // can be allocated.
    const { lines } = phoneOf(sandbox.account(workspaceId));
    const able = { voice: true, sms: true, inbound: true };
    // The country is what lets a text on this line be addressed as (202) 555-0101.
    lines.set(id, { id, number, label: id, country: 'US', ...able });
  }
  // One invitation goes by a phone number in national form and the next by an email with a capital
  // letter, so both ways of finding a recipient are used.
  await command(maya, { type: 'invite', recipient: '(202) 555-0192', role: 'admin' });
  await command(maya, { type: 'invite', recipient: 'Priya@zandle.example', role: 'member' });
  // One after the other: each acceptance changes the revision, so one sent at the same time could
  // be refused as outdated. It also leaves Priya as the third member, which members[2] relies on.
  await accept(jonas);
  await accept(priya);
  const { members } = (await priya.get(family)).body;
  const audience = { kind: 'member', membershipId: members[2].id };
  await command(maya, {
    type: 'allocate_line',
    lineAssignmentId: 'home',
    audience: { kind: 'shared' },
  });
  await command(jonas, { type: 'allocate_line', lineAssignmentId: 'mobile', audience });
  // The texts come after the allocations, because a text belongs to the allocation its line has at
  // that moment. One received earlier would be open to nobody.
  for (const [lineId, from] of [
    ['home', friend],
    ['mobile', neighbour],
  ]) {
    await turn(sandbox, '/texts/receive', { account: workspaceId, lineId, from, text: 'Hello!' });
  }
});

test('everyone belongs with their role and sees what is open to them', async () => {
  const seen = async (by: Client) => {
    const { members, lines } = (await by.get(family)).body;
    const phone = (await by.get(`${family}/vizez/workspace`)).body;
    // The directory and the phone must agree on which membership is the reader's.
    const you = members.find(({ isYou }: { isYou: boolean }) => isYou);
    expect(phone.membershipId).toBe(you.id);
    return {
      you: `${you.name}, ${you.role}`,
      lines: idsOf(lines),
      phoneLines: idsOf(phone.lines),
      textsFrom: phone.messages.map(({ from }: { from: string }) => from),
    };
  };
  // Even the owner doesn't get Priya's line on her phone, nor the text on it, though the directory
  // lists both lines for her.
  expect(await seen(maya)).toEqual({
    you: 'Maya Lindqvist, owner',
    lines: ['home', 'mobile'],
    phoneLines: ['home'],
    textsFrom: [friend],
  });
  expect(await seen(priya)).toEqual({
    you: 'Priya Raman, member',
    lines: ['home', 'mobile'],
    phoneLines: ['home', 'mobile'],
    textsFrom: [friend, neighbour],
  });
});

test('everyone may do what their role and lines allow', async () => {
  const routing = { assistantEnabled: true, alwaysAssist: true, triageEnabled: true };
  const noSetting = 'Your role cannot change this account setting.';
  // Jonas may do this as an admin. The same body from Priya is refused, so the role alone makes
  // the difference.
  expect((await jonas.post(`${family}/vizez/settings/call-routing`, routing)).status).toBe(200);
  expect(await priya.post(`${family}/vizez/settings/call-routing`, routing)).toMatchObject({
    status: 403,
    body: { error: noSetting },
  });
  expect(await command(priya, { type: 'rename', name: 'Raman' })).toMatchObject({
    status: 403,
    body: { error: 'Your role cannot manage this account.' },
  });
  // Maya and Priya send the very same text, so only the sender can decide the outcome. Priya's
  // also gives her the claim on this conversation, which matters once she leaves.
  const text = { requestId: randomUUID(), lineId: 'mobile', to: neighbour, text: 'Hi' };
  expect(await maya.post(`${family}/vizez/messages`, text)).toMatchObject({
    status: 403,
    body: { error: 'This line allocation is not available to you.' },
  });
  expect((await priya.post(`${family}/vizez/messages`, text)).status).toBe(200);
  // The setting was changed on the shared account, so Maya's personal one must still be off.
  expect((await maya.get('/v1/workspace')).body.routingSettings.alwaysAssist).toBe(false);
});

test('a conversation is one member’s until another takes it over', async () => {
  // Each call makes a new request id, so these are new texts and not repeats. `rest` comes last
  // and can replace a field.
  const text = (rest = {}) => ({
    requestId: randomUUID(),
    lineId: 'home',
    to: friend,
    text: 'Hi',
    ...rest,
  });
  const messages = `${family}/vizez/messages`;
  // Kept so that the same request can be sent once more at the end.
  const first = text();
  const answered = await priya.post(messages, first);
  expect(answered.status).toBe(200);
  // The national spelling must run into the same claim as the full number.
  for (const to of [friend, '(202) 555-0101']) {
    expect(await jonas.post(messages, text({ to }))).toMatchObject({
      status: 409,
      body: { code: 'thread_claimed', unsent: true },
    });
  }
  const sent = await jonas.post(messages, text({ takeOver: true }));
  const phone = (await jonas.get(`${family}/vizez/workspace`)).body;
  expect(sent.body.senderMembershipId).toBe(phone.membershipId);
  // Full equality: Priya's claim is replaced by that of Jonas and doesn't stay beside it.
  expect(phone.threadClaims).toEqual([
    { lineId: 'home', peer: friend, membershipId: phone.membershipId, isYou: true },
  ]);
  // Her earlier text was sent: a repeat must not read as unsent now.
  expect(await priya.post(messages, first)).toMatchObject({
    status: 200,
    body: { id: first.requestId, senderMembershipId: answered.body.senderMembershipId },
  });
});

test('of two changes at once one is refused clearly, and neither gets lost', async () => {
  // Read once for both changes, so whichever is saved first makes the other outdated.
  const expectedRevision = await revision(maya);
  const send = (by: Client, name: string) =>
    by.post(`${family}/commands`, {
      requestId: randomUUID(),
      expectedRevision,
      command: { type: 'rename', name },
    });
  const names = ['Maya’s', 'Jonas’'];
  const answers = await Promise.all([send(maya, names[0]!), send(jonas, names[1]!)]);
  // Either may win. With two answers, 1 - won is the index of the other: 0 gives 1 and 1 gives 0.
  // If neither had won, the index would be -1 and the next check would fail.
  const won = answers.findIndex(({ status }) => status === 200);
  expect(answers[won]).toMatchObject({ body: { revision: expectedRevision + 1 } });
  expect(answers[1 - won]).toMatchObject({
    status: 409,
    body: { error: 'This account changed on another device. Refresh before saving.' },
  });
  const { name } = (await jonas.get(family)).body.workspace;
  expect(name).toBe(names[won]);
  // The helper reads the revision anew, so a change after the refusal goes through.
  expect((await command(jonas, { type: 'rename', name: 'Ours' })).status).toBe(200);
  expect((await maya.get(family)).body.workspace.name).toBe('Ours');
});

test('a change whose answer got lost is repeated whole and has no second effect', async () => {
  // Kept whole, as the repeat must carry the same request id and the same revision, by then
  // outdated.
  const body = {
    requestId: randomUUID(),
    expectedRevision: await revision(maya),
    command: { type: 'rename', name: 'Home' },
  };
  // The rename takes effect and only its answer gets lost, so Maya can't tell whether it was
  // saved.
  await turn(sandbox, '/faults', { path: `${family}/commands`, lose: 'after' });
  const lost = await maya.post(`${family}/commands`, body).catch(() => undefined);
  expect(lost?.body).toBeUndefined();
  await command(jonas, { type: 'rename', name: 'Our home' });
  const repeated = await maya.post(`${family}/commands`, body);
  // One step up is for Maya's rename and one for that of Jonas: from revision 10 it would be 12. A
  // repeat that took effect again would make it 13 and bring the name back to Home.
  expect(repeated).toMatchObject({ status: 200, body: { revision: body.expectedRevision + 2 } });
  expect((await maya.get(family)).body.workspace.name).toBe('Our home');
});

test('who leaves is out at once, and what was theirs is free', async () => {
  // Read while Priya still belongs, as she may not read the account afterwards.
  const { members } = (await priya.get(family)).body;
  await command(priya, { type: 'remove_member', membershipId: members[2].id });
  expect((await priya.get(family)).status).toBe(403);
  expect((await priya.get(`${family}/vizez/workspace`)).status).toBe(403);
  // The one left is her own.
  expect((await priya.get('/v1/workspaces')).body.workspaces).toHaveLength(1);
  // Of the two allocations hers has ended, and that of `home` remains.
  expect((await maya.get(family)).body.allocations).toHaveLength(1);

  const audience = { kind: 'shared' };
  // The line must be free again for this, and the tests below need it open to everyone.
  await command(maya, { type: 'allocate_line', lineAssignmentId: 'mobile', audience });
  const { threadClaims } = (await maya.get(`${family}/vizez/workspace`)).body;
  // The claim of Jonas is the only one left. Priya had one on `mobile` from her text to the
  // neighbour, but claims of members who have left don't count.
  expect(threadClaims).toMatchObject([{ lineId: 'home' }]);
});

test('what happened on a released line still tells whose line it was', async () => {
  // The release names the line's number as well as its id.
  const released = { lineId: 'home', confirmNumber: '+12025550120' };
  expect((await maya.post(`${family}/vizez/numbers/release`, released)).status).toBe(200);
  const { lines, historicalLines, messages } = (await jonas.get(`${family}/vizez/workspace`)).body;
  // `home` is gone from the lines in use, but the text on it still points there.
  expect(idsOf(lines)).toEqual(['mobile']);
  expect(messages[0].lineId).toBe('home');
  // Exact equality also shows that the country and the abilities of the line aren't passed on.
  expect(historicalLines).toEqual([{ id: 'home', number: '+12025550120', label: 'home' }]);
});

test('a number that was bought is the account’s as soon as it has arrived', async () => {
  // The switch takes the plain id, so it is decoded from the path.
  const account = decodeURIComponent(family.split('/').at(-1)!);
  // With no delivery time, the number is there by the next read and the test needn't wait.
  await turn(sandbox, '/carrier', { account, deliveryMs: 0 });
  const search = await maya.post(`${family}/vizez/numbers/search`, { country: 'US' });
  const [quote] = search.body.numbers;
  await maya.post(`${family}/vizez/numbers/purchase`, quote);
  const { lines } = (await maya.get(family)).body;
  // These lines come from the directory, which reads them from the account's phone numbers, so no
  // command had to add the bought one.
  expect(lines).toContainEqual(expect.objectContaining({ number: quote.number }));
});
