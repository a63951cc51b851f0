import {
  chooseScope,
  chooseSim,
  finishedSetup,
  initialProgress,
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

test.each([
  [null, initialProgress],
  ['[]', initialProgress],
  ['{', initialProgress],
  [
    '{"stage":"done","scope":"all","dialed":[1,"busy"],"pending":4}',
    { ...initialProgress, dialed: ['busy'] },
  ],
  [JSON.stringify(midway), midway],
])('the stored text %s is read field by field', (text, progress) => {
  expect(parseProgress(text)).toEqual(progress);
});

test('a code counts once, on the return from the dialer', () => {
  const back = returnedFromVizez(midway);
  expect(back).toEqual({ ...midway, pending: undefined, dialed: ['no-answer', 'busy'] });
  expect(returnedFromVizez(back)).toBe(back);
  expect(returnedFromVizez({ ...back, pending: 'busy' })).toEqual(back);
});

test('another scope and the end of the setup start the dialing over, and keep the ticks', () => {
  const undialed = { ...midway, dialed: [], pending: undefined };
  expect(chooseScope(midway, 'missed')).toBe(midway);
  expect(chooseScope(midway, 'every')).toEqual({ ...undialed, scope: 'every' });
  expect(finishedSetup(midway)).toEqual({ ...undialed, stage: 'what' });
  expect(toggleChecked(midway, 'contact').checked).toEqual([]);
  expect(chooseSim(midway, 'other')).toMatchObject({
    checked: ['contact', 'sim'],
    simLine: 'primary',
  });
});
