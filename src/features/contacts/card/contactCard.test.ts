/*
 * Tests the model of a contact's card and the wording and line choice that go with it. The card
 * helper fills in one contact, a current and a historical line and a fixed time, so that a test
 * states only the inputs it is about. Ages of calls are counted back from that time, which makes
 * the expected days and expiry times exact. The tables cover groups, shared numbers, origins, line
 * labels and the chosen line.
 */
import { type CallFollowUp, dayMs, type OwnerContactReplica } from '@/domain';
import { accountNames } from '@/presentation';
import { contactOrigin, contactSubtitle, lineChoiceLabel } from './cardWording';
import { contactCard, type CardCall, type CardInputs } from './contactCard';
import { selectedContactLineId } from './useContactLineChoice';

/**
 * One minute past midnight on Monday 15 June 2026, local time, as months count from 0. A call two
 * minutes old therefore belongs to yesterday.
 */
const now = new Date(2026, 5, 15, 0, 1).getTime();
const [mobile, office] = ['+12025550112', '+12025550113'];
const ada: OwnerContactReplica = {
  id: 'a',
  name: 'Ada',
  detail: '',
  source: '',
  vizezNumber: mobile,
};

const call = (id: string, agoMs: number, fields: Partial<CardCall> = {}): CardCall => ({
  id,
  lineId: 'work',
  destination: mobile,
  status: 'completed',
  createdAt: now - agoMs,
  durationSeconds: 0,
  ...fields,
});

const followUp = (callId: string, status: CallFollowUp['status'], updatedAt = 0) =>
  ({ callId, status, updatedAt, text: 'Do', revision: 1 }) as CallFollowUp;

/**
 * The contact is taken out first because the default names are built from it. The other inputs are
 * spread last and replace any default.
 */
function card({ contact = ada, ...inputs }: Partial<CardInputs>) {
  return contactCard({
    contact,
    names: accountNames({ contacts: [contact], lines: [] }),
    calls: [],
    followUps: [],
    groups: [],
    lines: [{ id: 'work', label: 'Work', number: '+12025550100', country: 'US' }],
    historicalLines: [{ id: 'old', label: 'Old', number: '+12025550107', country: 'US' }],
    countries: ['US'],
    resolvedNumbers: [mobile],
    now,
    ...inputs,
  });
}

test('a number saved twice shows once, and one that cannot be read still shows', () => {
  // The first two texts are the same number in two spellings, and "*86" can't be read as one.
  const { numbers, lastCall } = card({
    contact: { ...ada, vizezNumbers: ['(202) 555-0112', mobile, office, '*86'] },
    calls: [
      call('talk', 2 * 60_000, { destination: office, durationSeconds: 120, lineId: 'old' }),
      call('missed', 0),
    ],
  });
  // The first spelling stays as the key, while the number beside it is in E.164.
  expect(numbers.map(({ key, number, lastLine }) => [key, number, lastLine?.label])).toEqual([
    ['(202) 555-0112', mobile, 'Work'],
    [office, office, 'Old'],
    ['*86', '*86', undefined],
  ]);
  // The talk at 23:59 wins over the missed call at 00:01, although that is newer. Its 120 seconds
  // read as 2 min.
  expect(lastCall).toMatchObject({ title: 'Last talked', value: 'Yesterday · 2 min' });
  expect(lastCall?.call.id).toBe('talk');
});

test('a number with an extension is shown as it was saved, and called without', () => {
  // All three lead to the same number, but the extensions keep their displays apart, so none is
  // dropped as a duplicate.
  const saved = ['+1 202-555-0113 ext. 204', '202 555 0113 x205', office];
  const { numbers, lastCall } = card({
    contact: { ...ada, vizezNumbers: saved },
    calls: [call('talk', 0, { destination: office })],
  });
  expect(numbers.map(({ display, number }) => [display, number])).toEqual([
    [saved[0], office],
    [saved[1], office],
    ['(202) 555-0113', office],
  ]);
  expect(lastCall?.call.id).toBe('talk');
});

test('the calls of an office that is saved by itself are not on the card of who works there', () => {
  // The hall has the bare office number as its own, and the other contact has it only with an
  // extension. The office call therefore goes to the hall's card, though it is newer than "hers".
  const contact = { ...ada, vizezNumbers: [`${office} ext. 204`, mobile] };
  const hall = { ...ada, id: 'h', name: 'Hall Ltd', vizezNumber: office };
  const names = accountNames({ contacts: [contact, hall], lines: [] });
  const calls = [call('office', 0, { destination: office }), call('hers', 1)];
  const lastCalls = [contact, hall].map((one) => card({ contact: one, names, calls }).lastCall);
  expect(lastCalls.map((last) => last?.call.id)).toEqual(['hers', 'office']);
});

test('a national number of another line’s country can be called from every line', () => {
  const countries = ['US', 'GB'];
  // Read as a British number, the leading 0 gives way to +44. The default line is American.
  const { numbers } = card({ countries, contact: { ...ada, vizezNumber: '07911 123456' } });
  expect(numbers).toMatchObject([{ number: '+447911123456' }]);
});

test('a line abroad has the calls of the number that was saved, not of its namesake there', () => {
  // The saved number is read in the default country, the US, although the only current line is
  // British. Its ten digits after +44 would be the stranger's number.
  const { lastCall } = card({
    contact: { ...ada, vizezNumber: '(773) 555-0164' },
    lines: [{ id: 'work', label: 'London', number: '+442079460000', country: 'GB' }],
    calls: [
      call('stranger', 1, { destination: '+447735550164' }),
      call('hers', 2, { destination: '+17735550164' }),
    ],
  });
  expect(lastCall?.call.id).toBe('hers');
});

test('without a talk the last call is told as unanswered, but not while it rings', () => {
  const ringing = call('now', 0, { status: 'ringing' });
  // The ringing call is passed over, and of the two that ended the newer is told. Its duration of
  // 0 gives "No answer".
  const { lastCall } = card({ calls: [call('older', dayMs), call('newer', 0), ringing] });
  expect(lastCall).toMatchObject({ title: 'Last call', value: 'Today · No answer' });
});

test('open follow-ups come first, and a done one stays for seven days', () => {
  const weekAgo = now - 7 * dayMs;
  // Follow-up 0 was done a millisecond inside the seven days and stays; follow-up 4 was done
  // exactly seven days ago and is gone.
  const { followUps, doneExpiresAt } = card({
    calls: [0, 2 * 60_000, 3 * dayMs, 9 * dayMs, 10 * dayMs].map((ago, n) => call(`${n}`, ago)),
    followUps: [
      followUp('0', 'done', weekAgo + 1),
      followUp('1', 'pending'),
      followUp('2', 'done', now),
      followUp('3', 'pending'),
      followUp('4', 'done', weekAgo),
    ],
  });
  // The open ones stand by their calls, from 2 minutes and 9 days ago. The done ones stand by when
  // they were done, so Friday's, done just now, precedes today's, done a week ago.
  expect(followUps.map(({ source, done }) => [source, done])).toEqual([
    ["From yesterday's call · Work", false],
    ['From the Jun 6 call · Work', false],
    ["From Friday's call · Work", true],
    ["From today's call · Work", true],
  ]);
  // It was done at weekAgo + 1, and seven days later is now + 1.
  expect(doneExpiresAt).toBe(now + 1);
});

test.each([
  [
    [mobile, office],
    [true, false],
  ],
  [[], [false, false]],
])('a contact with %j is in a group only with every number', (resolvedNumbers, members) => {
  // The first group lists both numbers and the second only the mobile, so a contact with both is
  // just partly in the second. A contact with no resolved numbers is in neither.
  const groups = [[mobile, office], [mobile]].map((numbers) => ({ id: '', name: '', numbers }));
  expect(card({ groups, resolvedNumbers }).groups.map(({ member }) => member)).toEqual(members);
});

// The columns are Ben's number, Ada's extra fields, and whether the number and the language are
// shared. Ben's having the office shares a number but not the language, which hangs on Ada's main
// number alone. A language of her own ends the sharing as well.
test.each([
  [mobile, {}, [true, true]],
  [mobile, { assistantLanguage: 'pl' }, [true, false]],
  [office, {}, [true, false]],
  ['+12025550199', {}, [false, false]],
])('another contact has %s, and Ada %j', (vizezNumber, fields, shared) => {
  const contact = { ...ada, vizezNumbers: [mobile, office], ...fields };
  const contacts = [contact, { ...ada, id: 'b', name: 'Ben', vizezNumber }];
  const model = card({ contact, names: accountNames({ contacts, lines: [] }) });
  expect([model.sharedNumber, model.languageShared]).toEqual(shared);
});

test('a number that names nobody is shared with nobody', () => {
  expect(card({ contact: { ...ada, vizezNumber: 'Private' } }).sharedNumber).toBe(false);
});

test('who called is beyond doubt where the other contact with the number is the same person', () => {
  // "Ada" and "Ada Byron" with one number count as the same person.
  const contacts = [ada, { ...ada, id: 'b', name: `${ada.name} Byron`, source: 'Phone' }];
  expect(card({ names: accountNames({ contacts, lines: [] }) }).sharedNumber).toBe(false);
});

test.each([
  [{ source: ' PHONE ' }, undefined, false],
  [{ source: 'Vizez', vizezNumbers: [mobile] }, undefined, true],
  [{ source: 'added in Zandle' }, 'added in Zandle', false],
  [{ source: 'Google' }, 'From Google', true],
])('the origin of %j', (fields, provenance, noted) => {
  // The last column tells whether there is a note. The second row has one without any provenance,
  // because of its vizezNumbers.
  const origin = contactOrigin({ ...ada, ...fields });
  expect([origin.provenance, origin.note !== undefined]).toEqual([provenance, noted]);
});

test('a subtitle says nothing twice', () => {
  expect(contactSubtitle({ ...ada, relationship: ' Vet', organization: 'Vet ' }, ' · ')).toBe(
    'Vet',
  );
});

// Texting decides which limit is named, and a label that already says it, in any case, isn't given
// it twice.
test.each([
  ['Shop', true, 'Shop · ••0149 · Text only'],
  ['Shop (TEXT ONLY)', true, 'Shop (TEXT ONLY) · ••0149'],
  ['Shop', false, 'Shop · ••0149 · Calling unavailable'],
])('the line %s without voice', (label, sms, shown) => {
  expect(lineChoiceLabel({ label, sms, voice: false, number: '+12025550149' })).toBe(shown);
});

// A choice counts only for the contact it was made for, and only while its line exists. Otherwise
// the origin is taken if it exists, and then the recent line, as in the last row.
test.each([
  [{ contactId: 'a', lineId: 'own' }, 'origin', 'own'],
  [{ contactId: 'b', lineId: 'own' }, 'origin', 'origin'],
  [{ contactId: 'a', lineId: 'gone' }, 'gone', 'recent'],
])('the choice %j, coming from %s', (choice, origin, chosen) => {
  const lineIds = new Set(['own', 'origin', 'recent']);
  expect(selectedContactLineId(choice, 'a', lineIds, 'recent', origin)).toBe(chosen);
});
