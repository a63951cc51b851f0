/*
 * Drives the contact endpoints through a signed-in client, with a fresh sandbox before each test
 * so that nothing carries over. What the client posts is read back from the workspace or from the
 * Google contacts route, and turn works the sandbox's own switches for what happens outside the
 * app. The three tests cover saved contacts with their languages, the screening lists by device,
 * and the paged Google contacts with their revisions.
 */
import { GoogleContactsResponse } from '@/domain/contacts/identity/records/cloudContacts';
import { type Client, signedIn, turn } from '../../client';
import { Sandbox } from '../../sandbox';

const number = '+12025550101';

let sandbox: Sandbox;
let maya: Client;
beforeEach(async () => {
  sandbox = await Sandbox.start();
  maya = await signedIn(sandbox);
});

const workspace = async () => (await maya.get('/v1/workspace')).body;

test('a new contact shows in the app’s form, and keeps its language on every device', async () => {
  // Two digits resolve to no phone number, so nothing is saved and the contacts list below holds
  // just Ada.
  expect((await maya.post('/v1/contacts', { name: 'Ada', number: '12' })).status).toBe(400);
  const { id } = (await maya.post('/v1/contacts', { name: ' Ada ', number: '202 555 0101' })).body;
  const choose = (contactId: string, deviceId: string, language: string | null) =>
    maya.post('/v1/contacts/language', { contactId, deviceId, vizezNumber: number, language });
  // Two devices choose for the same saved contact, so the later choice, "zh", is the one kept,
  // with no device id. A contact that the service did not save keeps its device id.
  await choose(id, 'phone', 'pl');
  await choose(id, 'tablet', 'zh');
  await choose('on-the-phone', 'phone', 'ur');
  const { contacts, contactLanguagePreferences } = await workspace();
  expect(contacts).toEqual([
    { id, name: 'Ada', detail: number, source: 'Added in Zandle', vizezNumber: number },
  ]);
  expect(contactLanguagePreferences).toEqual([
    { contactId: id, vizezNumber: number, assistantLanguage: 'zh' },
    { contactId: 'on-the-phone', deviceId: 'phone', vizezNumber: number, assistantLanguage: 'ur' },
  ]);
  // Null clears the choice. The phone can clear what the tablet chose last, because a saved
  // contact has one choice for all devices.
  await choose(id, 'phone', null);
  expect((await workspace()).contactLanguagePreferences).toHaveLength(1);
});

test('each device has its screening list, until it sends an empty one', async () => {
  await maya.post('/v1/contacts/screening', { deviceId: 'phone', numbers: [number] });
  await maya.post('/v1/contacts/screening', { deviceId: 'tablet', numbers: [number] });
  await maya.post('/v1/contacts/screening', { deviceId: 'phone', numbers: [] });
  expect((await workspace()).screeningDevices).toEqual(['tablet']);
  // The switch reads the account that the body names, so the second account, which shared nothing,
  // gives an empty object.
  expect(await turn(sandbox, '/screening', { account: '+12025550191' })).toEqual({
    tablet: [number],
  });
  expect(await turn(sandbox, '/screening', { account: '+12025550192' })).toEqual({});
});

test('Google’s contacts come in two pages, and again only after a change', async () => {
  const read = async (query: string) =>
    GoogleContactsResponse.parse((await maya.get(`/v1/google/contacts?${query}`)).body);
  await turn(sandbox, '/google/connect');
  const first = await read('');
  const second = await read(`cursor=${first.nextCursor}&revision=${first.revision}`);
  const ids = [...first.sources, ...second.sources].map(({ source }) => source.id);
  // A set of six ids shows that no contact repeats across the pages, and a missing cursor marks
  // the last page.
  expect([new Set(ids).size, second.nextCursor]).toEqual([6, undefined]);
  expect((await read(`knownRevision=${first.revision}`)).unchanged).toBe(true);

  const decide = (decision: object) => maya.post('/v1/google/contacts/decisions', decision);
  await decide({ id: 'apart', kind: 'separate', left: [ids[2]], right: [ids[3]] });
  // The decision moved the revision on, so the old one now brings a full answer.
  const apart = await read(`knownRevision=${first.revision}`);
  expect(apart.separations).toMatchObject([{ id: 'separation:apart', cleared: false }]);
  await decide({ id: 'again', kind: 'clear', separationId: 'separation:apart' });
  await turn(sandbox, '/google/contacts', { contacts: [{ id: 'ada', displayName: 'Ada' }] });
  // The switch replaced the whole list with Ada, while the cleared separation is still listed,
  // marked as cleared.
  expect(await read(`knownRevision=${apart.revision}`)).toMatchObject({
    sources: [{ source: { data: { displayName: 'Ada' } } }],
    separations: [{ cleared: true }],
  });
});
