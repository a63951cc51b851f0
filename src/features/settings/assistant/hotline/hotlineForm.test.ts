import { canSaveHotline, emptyHotlineForm, type HotlineForm, savingBody } from './hotlineForm';

const status = {
  value: { alwaysAskForPin: false },
  revision: 3,
  pinSet: false,
  cellVerified: true,
  cellVerificationId: 'cell',
};
const ready: HotlineForm = { ...emptyHotlineForm, status, busy: null };

test.each<[Partial<HotlineForm>, boolean]>([
  [{}, false],
  [{ alwaysAsk: true }, true],
  [{ alwaysAsk: true, busy: 'settings' }, false],
  [{ alwaysAsk: true, status: { ...status, cellVerified: false } }, false],
  [{ alwaysAsk: true, repeatPin: '123456' }, false],
  [{ pin: '12345a', repeatPin: '12345a' }, false],
  [{ pin: '123456', repeatPin: '123457' }, false],
  [{ pin: '123456', repeatPin: '123456' }, true],
  [{ status: { ...status, pinSet: true } }, true],
])('%j can be saved: %s', (fields, allowed) => {
  expect(canSaveHotline({ ...ready, ...fields })).toBe(allowed);
});

test('a save has a tidy greeting and a time zone, and no PIN unless one was typed', () => {
  expect(savingBody(status, ready, ` Maya \n ${'x'.repeat(120)}`)).toStrictEqual({
    expectedRevision: 3,
    expectedCellVerificationId: 'cell',
    alwaysAskForPin: false,
    timeZone: expect.stringMatching(/./),
    greetingName: `Maya ${'x'.repeat(95)}`,
  });
});
