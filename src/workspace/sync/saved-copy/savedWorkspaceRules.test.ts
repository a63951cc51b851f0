/*
 * Checks which parts of a workspace go into the device's saved copy and whether that copy can be
 * read back. Heads and records pass through rules made for one account, and a saved head is then
 * given to validateWorkspace. Together the cases hold the two sides to each other: what is saved
 * must be accepted on reading, and one odd value must cost as little as possible.
 */
import { soundWorkspace } from '@/data';
import type { WorkspaceHead } from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { savedWorkspaceRules } from './savedWorkspaceRules';

const rules = savedWorkspaceRules('maya');
const line = { id: 'l', number: '+12025550143', label: '', country: 'US' };
const lines = [{ ...line, voice: true, sms: true, inbound: true }];
const sound = { lines, calls: [exampleCall()], messages: [], contacts: [] };

test.each([
  ['a line without its abilities', { lines: [line] }],
  ['a block list that is none', { callerBlockList: { numbers: 'all' } }],
  ['an unknown voice', { assistantPersona: { voice: 'x', tone: 'warm', defaultLanguage: 'en' } }],
])('a saved copy with %s is refused', (_, fault) => {
  // The base copy has to pass first, so that the refusal below can only come from the one field
  // that was swapped.
  expect(rules.validateWorkspace(sound)).toBe(true);
  expect(rules.validateWorkspace({ ...sound, ...fault })).toBe(false);
});

test('a head is saved without revisions and settled orders, and only for its owner', () => {
  const order = { id: 'o', number: '+12025550100', amount: '1.00' };
  const head = {
    ownerAccountId: 'maya',
    lines,
    historicalLines: [line],
    settingRevisions: { contactGroups: 3 },
    numberAcquisitions: ['pending', 'owned'].map((status) => ({ ...order, status })),
  } as unknown as WorkspaceHead;
  // The 'owned' order is settled and goes, the pending one loses its amount, and the revisions are
  // no saved field.
  expect(rules.head(head)).toEqual({
    ownerAccountId: 'maya',
    lines,
    historicalLines: [line],
    numberAcquisitions: [{ id: 'o', number: order.number, status: 'pending' }],
  });
  // A head of another account gives undefined, not a partial copy.
  expect(rules.head({ ...head, ownerAccountId: 'jonas' })).toBeUndefined();
});

test('what could not be read back of a head is not saved, and the rest is', () => {
  const persona = { voice: 'new', tone: 'warm', defaultLanguage: 'en' };
  const head = { lines, doNotDisturb: true, assistantPersona: persona, portOrders: [{ id: 'p' }] };
  const saved = rules.head(head as unknown as WorkspaceHead);
  // The two odd values are treated differently: the unknown voice costs the whole persona field,
  // while the port orders are checked one by one, which leaves an empty list.
  expect(saved).toEqual({ lines, doNotDisturb: true, portOrders: [] });
  expect(rules.validateWorkspace(saved)).toBe(true);
});

test('an odd number or order costs the saved copy no more than itself', () => {
  const number = '+12025550100';
  const forwards = { lineId: 'l', number, label: '', addedAt: 1, learned: true, forwardTypes: [] };
  const order = { id: 'o', number, status: 'pending' };
  // The first entry lacks required fields and is dropped, the second has an unknown scope and
  // loses only that, and the third is sound. Two equal entries remain.
  const redirectedNumbers = [{ number }, { ...forwards, scope: 'new' }, forwards];
  const synced = soundWorkspace({
    lines: [{ ...lines[0], redirectedNumbers }],
    numberAcquisitions: [{ ...order, number: '911' }, order],
  });
  const saved = rules.head(synced!);
  expect(saved).toEqual({
    lines: [{ ...lines[0], redirectedNumbers: [forwards, forwards] }],
    numberAcquisitions: [order],
  });
  expect(rules.validateWorkspace(saved)).toBe(true);
});

test("a call is saved with who was on it, but without the provider's ids", () => {
  const seen = { participation: 'owner_active', assistantStatus: 'off' } as const;
  const live = exampleCall({ providerSid: 'p', clientSid: 'c', ...seen });
  // toEqual treats an undefined field like an absent one, so this also holds for ids that were
  // deleted.
  expect(rules.record('call', live)).toEqual({
    ...exampleCall(),
    ...seen,
    providerSid: undefined,
  });
  // The ids are taken off a copy; the live record must keep them.
  expect(live.providerSid).toBe('p');
});
