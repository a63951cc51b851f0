/*
 * Checks the pure steps of one line's setup progress: reading it from storage, the trip to the
 * dialer and back, and the choices that start the dialing over. Where nothing changes, some steps
 * must return the same object, which `toBe` checks.
 */
import {
  chooseScope,
  chooseSim,
  finishedSetup,
  initialProgress,
  isDialed,
  parseProgress,
  returnedFromVizez,
  toggleChecked,
  type ForwardSetupProgress,
} from './setupProgress';

const midway: ForwardSetupProgress = {
  stage: 'codes',
  scope: 'missed',
  dialed: ['no-answer'],
  checked: ['contact'],
  pending: 'busy',
};

// Text that is no object gives the initial progress. Otherwise only the bad parts go: stage 'done'
// becomes 'what', the 1 leaves `dialed`, and the unknown condition 'other' costs all of `passed`.
test.each([
  [null, initialProgress],
  ['[]', initialProgress],
  ['{', initialProgress],
  [
    '{"stage":"done","scope":"all","dialed":[1,"busy"],"pending":4}',
    { ...initialProgress, dialed: ['busy'] },
  ],
  [JSON.stringify(midway), midway],
  [JSON.stringify({ ...midway, passed: { busy: 7, other: 8 } }), midway],
])('the stored text %s is read field by field', (text, progress) => {
  expect(parseProgress(text)).toEqual(progress);
});

test('a code counts once, on the return from the dialer', () => {
  const back = returnedFromVizez(midway);
  expect(back).toEqual({ ...midway, pending: undefined, dialed: ['no-answer', 'busy'] });
  expect(returnedFromVizez(back)).toBe(back);
  // Dialing busy a second time adds no second id.
  expect(returnedFromVizez({ ...back, pending: 'busy' })).toEqual(back);
});

// The code handed over last had 30, so the card that now shows 10 doesn't count, though its id is
// in `dialed`.
test('a card whose code has changed since is still to be dialed', () => {
  const card = (code: string) => ({ id: 'no-answer', code }) as const;
  const progress = { ...midway, codes: { 'no-answer': '**61*1**30#' } };
  const dialed = ['**61*1**30#', '**61*1**10#'].map((code) => isDialed(progress, card(code)));
  expect(dialed).toEqual([true, false]);
});

test('another scope and the end of the setup start the dialing over, and keep the ticks', () => {
  const undialed = { ...midway, dialed: [], pending: undefined };
  expect(chooseScope(midway, 'missed')).toBe(midway);
  expect(chooseScope(midway, 'every')).toEqual({ ...undialed, scope: 'every' });
  expect(finishedSetup(midway)).toEqual({ ...undialed, stage: 'what' });
  expect(toggleChecked(midway, 'contact').checked).toEqual([]);
  // Any choice but 'secondary' is kept as 'primary'.
  expect(chooseSim(midway, 'other')).toMatchObject({
    checked: ['contact', 'sim'],
    simLine: 'primary',
  });
});
