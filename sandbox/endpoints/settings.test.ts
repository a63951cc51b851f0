/*
 * Runs the settings endpoints against a fresh sandbox for each test, with one signed-in account. A
 * save goes out through the client, and its effect is read from the answer, the stored settings or
 * both. The compare-and-set documents are checked for conflicts, for what their rules refuse or
 * tidy, and for what a change to one does to other data; the plain settings only for being
 * replaced or refused.
 */
import { defaultOwnerAvailability } from '@/domain/calls/ownerAvailability';
import { defaultContactGroups } from '@/domain/contacts/contactGroups';
import { incoming } from '@/domain/messaging/messageRecord.fixture';
import { signedIn } from '../client';
import { phoneOf } from '../phone';
import { Sandbox } from '../sandbox';
import { settingsOf } from './settings';

let sandbox: Sandbox;
let maya: Awaited<ReturnType<typeof signedIn>>;
beforeEach(async () => {
  sandbox = await Sandbox.start();
  maya = await signedIn(sandbox);
});
/**
 * A function and not a constant, as `beforeEach` starts a new sandbox for each test and a save
 * puts new values into the settings.
 */
const settings = () => settingsOf(sandbox.account('account-maya'));

const conflict = {
  status: 409,
  body: { error: 'This setting changed on another device. Check the new value and try again.' },
};

test('of two saves from the same revision the first wins', async () => {
  const path = '/v1/settings/owner-availability/compare-and-set';
  const save = (state: string) =>
    maya.post(path, {
      expectedRevision: 0,
      expected: defaultOwnerAvailability,
      replacement: { ...defaultOwnerAvailability, state },
    });
  const value = { ...defaultOwnerAvailability, state: 'busy' };
  expect(await save('busy')).toEqual({ status: 200, body: { value, revision: 1 } });
  expect(await save('away')).toEqual(conflict);
  expect(settings().ownerAvailability).toEqual(value);
  // The revision is right this time, but `expected` is not what is stored, and that alone is a
  // conflict.
  expect(await maya.post(path, { expectedRevision: 1, expected: {}, replacement: value })).toEqual(
    conflict,
  );
});

/**
 * Each row: the path, the key in the settings, what is sent, what is kept, and the error for an
 * empty object. Sent and kept differ where the rule tidies: the exceptions lose a duplicate, and
 * the block list comes back in ascending order.
 */
const documents = [
  [
    'call-recording',
    'callRecording',
    {
      mode: 'all',
      exceptWhenAll: ['+12025550123', '+12025550123'],
      recordWhenNone: [],
      audioRetention: 'keep',
    },
    { mode: 'all', exceptWhenAll: ['+12025550123'], recordWhenNone: [], audioRetention: 'keep' },
    'Check this setting and try again.',
  ],
  [
    'assistant-models',
    'assistantModelPolicy',
    { version: 1, default: { preset: 'economy' } },
    { version: 1, default: { preset: 'economy' } },
    'Choose Standard, Economy or supported Advanced models.',
  ],
  [
    'contact-groups',
    'contactGroups',
    { groups: defaultContactGroups.groups.slice(0, 1) },
    { groups: defaultContactGroups.groups.slice(0, 1) },
    "Check each group's name and rules.",
  ],
  [
    'caller-block-list',
    'callerBlockList',
    { numbers: ['+12025550187', '+12025550123'] },
    { numbers: ['+12025550123', '+12025550187'] },
    'Use international phone numbers in the caller block list.',
  ],
] as const;

test.each(documents)('%s is saved or refused by its rule', async (path, key, sent, kept, error) => {
  const save = (replacement: unknown) =>
    maya.post(`/v1/settings/${path}/compare-and-set`, {
      expectedRevision: 0,
      expected: settings()[key],
      replacement,
    });
  // The refusal must leave the revision at 0, or the valid save after it would be a conflict.
  expect(await save({})).toEqual({ status: 400, body: { error } });
  expect((await save(sent)).body).toMatchObject({ value: kept, revision: 1 });
  expect(settings()[key]).toEqual(kept);
});

test('nobody may hear a brief item that is gone', async () => {
  const gate = { key: 'gate', label: 'Gate', text: 'Use the side gate.' };
  const [family] = defaultContactGroups.groups;
  const told = { ...family, rule: { ...family!.rule, disclosure: ['gate'] } };
  const save = (path: string, expectedRevision: number, expected: unknown, replacement: unknown) =>
    maya.post(`/v1/settings/${path}/compare-and-set`, { expectedRevision, expected, replacement });
  const brief = { ...defaultOwnerAvailability, briefItems: [gate] };

  await save('owner-availability', 0, defaultOwnerAvailability, brief);
  await save('contact-groups', 0, defaultContactGroups, { groups: [told] });
  expect(settings().contactGroups.groups[0]?.rule.disclosure).toEqual(['gate']);
  // Takes the item out of the brief again. No contact group is sent here, yet the grant has to go
  // with it.
  await save('owner-availability', 1, brief, defaultOwnerAvailability);
  expect(settings().contactGroups.groups[0]?.rule.disclosure).toEqual([]);
  // Contact groups stand at 2 after a single save of their own: withdrawing the grant counted as a
  // change too.
  expect(settings().settingRevisions).toMatchObject({ ownerAvailability: 2, contactGroups: 2 });
});

test('texts that came from a blocked number are read once it is unblocked', async () => {
  const phone = phoneOf(sandbox.account('account-maya'));
  const text = incoming({ lineId: 'line-maya', createdAt: 500 });
  phone.messages.set(text.id, text);
  const blocked = { numbers: [text.from] };
  const save = (expectedRevision: number, expected: object, replacement: object) =>
    maya.post('/v1/settings/caller-block-list/compare-and-set', {
      expectedRevision,
      expected,
      replacement,
    });
  // Blocking takes no number off the list, so there is nothing to mark.
  expect((await save(0, { numbers: [] }, blocked)).body.restoredReads).toEqual([]);
  // Unblocking marks the conversation read up to the text's own time, 500, and names the text at
  // that time.
  expect((await save(1, blocked, { numbers: [] })).body.restoredReads).toEqual([
    { lineId: 'line-maya', peer: text.from, through: 500, idsAtThrough: [text.id] },
  ]);
});

test('persona, routing and the recording notice are replaced as they come', async () => {
  const persona = { voice: 'sage', tone: 'calm', defaultLanguage: 'pl' };
  const routing = { assistantEnabled: true, alwaysAssist: false, triageEnabled: false };
  expect((await maya.post('/v1/settings/assistant-persona', persona)).status).toBe(200);
  expect((await maya.post('/v1/settings/call-routing', routing)).status).toBe(200);
  expect(settings().recordingDisclosure).toBeNull();
  await maya.post('/v1/settings/recording-disclosure', { noticeVersion: 1 });
  expect(settings()).toMatchObject({
    assistantPersona: persona,
    routingSettings: routing,
    recordingDisclosure: { noticeVersion: 1, acknowledgedAt: expect.any(Number) },
  });

  // A persona without its other fields is refused whole and not merged into the stored one.
  expect((await maya.post('/v1/settings/assistant-persona', { voice: 'sage' })).status).toBe(400);
  expect((await maya.post('/v1/settings/recording-disclosure', { noticeVersion: 2 })).status).toBe(
    400,
  );
});
