/*
 * Checks the compose drafts by running short sequences of steps on a new store and comparing the
 * draft that results. The first table follows a brief and the number it was written for, the next
 * two follow the keypad, and the last reads the draft through the dial hook.
 */
import { createElement, type PropsWithChildren } from 'react';
import { defaultCallRecordingSettings } from '@/domain';
import { renderHook } from '@/state/renderHook.fixture';
import { createComposeDrafts, type ComposeDraft, type ComposeDrafts } from './composeDrafts';
import { ComposeDraftsProvider, useDialDraft } from './ComposeDraftsProvider';

/**
 * The result is ignored, so a row can put several calls into an array, which run in order.
 */
type Steps = (drafts: ComposeDrafts) => unknown;

// A brief stays as long as its own number equals the destination. After setDestination('2') the
// brief still belongs to 1, so startTask drops it, while retargetTask('2') moves both and keeps
// it. A brief of blanks counts as not begun, so it brings no number back.
test.each<[string, string, Steps, Partial<ComposeDraft>]>([
  ['stays for the same number', 'Book', (d) => d.startTask(), { brief: 'Book' }],
  [
    'is not offered for another',
    'Book',
    (d) => [d.setDestination('2'), d.startTask()],
    { brief: '' },
  ],
  [
    'follows a change of number',
    'Book',
    (d) => [d.retargetTask('2'), d.startTask()],
    { brief: 'Book' },
  ],
  [
    'brings its number back',
    'Book',
    (d) => [d.setDestination('2'), d.startFreshTask()],
    { destination: '1' },
  ],
  ['of blanks brings none back', ' ', (d) => d.startFreshTask(), { destination: '' }],
  ['ends with its call', 'Book', (d) => d.placed('1'), { destination: '', brief: '' }],
  [
    'outlasts another call',
    'Book',
    (d) => [d.setDestination('2'), d.placed('2')],
    { destination: '', brief: 'Book' },
  ],
  [
    'keeps a number typed since',
    'Book',
    (d) => [d.setDestination('2'), d.placed('1')],
    { destination: '2' },
  ],
])('a brief %s', (_, brief, steps, draft) => {
  const drafts = createComposeDrafts();
  // The number has to come first, because setBrief notes the current destination as the one the
  // brief is for.
  drafts.setDestination('1');
  drafts.setBrief(brief);
  steps(drafts);
  expect(drafts.store.get()).toMatchObject(draft);
});

const type = (drafts: ComposeDrafts, keys: string) => {
  // One key at a time, as on the keypad: each edit is applied both to the whole number and to what
  // was pressed since the keypad opened.
  for (const key of keys) drafts.typeOnKeypad((text) => text + key);
};
// In the second row setDestination('9') puts 202 aside as half typed, and opening the keypad
// brings it back. In the last row the second pair of brackets calls the undo for a refused call,
// without which the keypad would open empty.
test.each<[string, string, Steps]>([
  ['a half-typed number', '202', (d) => type(d, '202')],
  [
    'one that the assistant’s page was opened behind',
    '202',
    (d) => [type(d, '202'), d.setDestination('9')],
  ],
  ['no number of a contact that the assistant was to call', '', (d) => d.setDestination('9')],
  [
    'none that was given to the assistant',
    '',
    (d) => [type(d, '202'), d.endChoices(d.store.get())],
  ],
  ['none that is being called', '', (d) => [type(d, '202'), d.callFromKeypad()]],
  ['one whose call was refused', '202', (d) => [type(d, '202'), d.callFromKeypad()()]],
])('the keypad opens with %s', (_, destination, steps) => {
  const drafts = createComposeDrafts();
  steps(drafts);
  // Opening clears what was pressed but not a number that is still on the keypad. Typing 911
  // behind 202 therefore gives 202911 as the destination and 911 as pressed.
  drafts.openKeypad();
  type(drafts, '911');
  expect(drafts.store.get()).toMatchObject({ destination: `${destination}911`, pressed: '911' });
});

// Both ways leave 202 in the field with nothing pressed, so the keys that follow are also kept by
// themselves.
test.each<[string, Steps]>([
  ['typed before the app was left', (d) => [type(d, '202'), d.comeBackToKeypad()]],
  ['pasted', (d) => d.pasteOnKeypad('202')],
])('an emergency number behind one that was %s stands alone', (_, steps) => {
  const drafts = createComposeDrafts();
  drafts.openKeypad();
  steps(drafts);
  type(drafts, '911');
  expect(drafts.store.get()).toMatchObject({ destination: '202911', pressed: '911' });
});

test.each<[Partial<ComposeDraft>, object]>([
  [{ destination: ' ' }, { interpretedDestination: { number: '', error: null } }],
  [
    { destination: '911' },
    { interpretedDestination: { number: '', error: expect.stringContaining('emergency') } },
  ],
  [
    { destination: '2025550119' },
    { formattedDestination: '(202) 555-0119', interpretedDestination: { number: '+12025550119' } },
  ],
  [
    { destination: '02079460312', dialCountry: 'GB' },
    {
      interpretedDestination: { number: '+442079460312' },
      dialCountryOption: { callingCode: '+44' },
    },
  ],
  [{ recordAudio: true }, { recordAudio: true }],
  [{ recordAudio: true, capture: false }, { recordAudio: false }],
])('the dial pad reads %j', (typed, read) => {
  const drafts = createComposeDrafts();
  // Written past the setters, so that a row can combine any fields without the effects of typing
  // them.
  drafts.store.set((draft) => ({ ...draft, ...typed }));
  const wrapper = ({ children }: PropsWithChildren) =>
    createElement(ComposeDraftsProvider, { drafts }, children);
  // Rows without a dial country are read as US numbers, so 2025550119 becomes +12025550119, while
  // the GB row overrides this. In the last row, capture being off outweighs the recording that was
  // asked for.
  const hook = renderHook(() => useDialDraft('US', defaultCallRecordingSettings), { wrapper });
  expect(hook.current).toMatchObject(read);
});
