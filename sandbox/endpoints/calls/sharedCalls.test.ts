/*
 * Follows one call to a shared workspace from the screening to its end, as three members' phones
 * experience it. It checks who is rung, that one answer silences the other phone, how the same
 * audio looks to the member who has it and to another, and who is named as having ended the call.
 */
import type { SyncedCall } from '@/domain/sync/workspaceRecords';
import { setStage, type TestPhone } from './calls.fixture';

const account = 'workspace:family';
/**
 * The account's colon has to be escaped to stand in a path segment: 'workspace:family' becomes
 * 'workspace%3Afamily'.
 */
const family = `/v1/workspaces/${encodeURIComponent(account)}/vizez`;

test('a family’s call rings its members once it is screened, and one of them has it', async () => {
  const stage = await setStage({ demo: {} });
  const mayas = await stage.phone('phone-maya');
  const jonas = await stage.phone('phone-jonas', 'android', 'jonas');
  const priyas = await stage.phone('phone-priya', 'android', 'priya');
  const callId = await stage.ring({ account, known: true, hold: true });
  await stage.pass(8000);
  expect([await mayas.heard(), await jonas.heard(), await priyas.heard()]).toEqual([
    ['ring'],
    ['ring'],
    [],
  ]);
  const { ringInvitations, membershipId } = (await jonas.client.get(`${family}/workspace`)).body;
  expect(ringInvitations).toEqual([{ callId, invitationId: jonas.invitationId() }]);

  await jonas.report('answered', callId);
  await jonas.report('connected', callId);
  // The earlier 'ring' is not repeated, so heard returns what has come since the last reading.
  expect(await mayas.heard()).toEqual(['stop']);
  const audioFor = async ({ client }: TestPhone) => {
    const { calls } = (await client.get(`${family}/workspace`)).body;
    return calls.find(({ id }: SyncedCall) => id === callId).ownerAudio;
  };
  expect(await audioFor(jonas)).toMatchObject({ kind: 'device', label: 'phone-jonas' });
  // toEqual, unlike toMatchObject above, also fails on extra fields, so another member sees a name
  // and a time but no device label.
  expect(await audioFor(mayas)).toEqual({
    kind: 'member',
    label: 'Jonas Lindqvist',
    connectedAt: expect.any(Number),
  });
  const move = await mayas.post(`${family}/calls/move`, { callId, requestId: 'move-0001' });
  expect(move.body.error).toBe('Only your own devices can move this call.');

  await jonas.client.post(`${family}/calls/end`, { id: callId });
  // The actor is the membership that Jonas has in this workspace, read from his own view of it
  // earlier in the test.
  expect(await stage.call(callId, `${family}/workspace`)).toMatchObject({
    status: 'completed',
    participation: 'owner_active',
    endedBy: { actor: membershipId, name: 'Jonas Lindqvist' },
  });
});
