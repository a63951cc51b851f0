/*
 * Checks which calls keep their audio and how the two exception lists are changed, saved and read
 * back. Both fixtures carry the same lists, so a differing result comes from the mode alone.
 */
import {
  type CallRecordingSettings,
  defaultCallRecordingSettings,
  normalizeCallRecordingSettings,
  resolveCallAudio,
  setRecordingException,
  storedCallRecordingSettings,
} from './callRecordingSettings';

const ana = '+12025550123';
const ben = '+12025550187';
const all: CallRecordingSettings = {
  mode: 'all',
  exceptWhenAll: [ana],
  recordWhenNone: [ben],
  audioRetention: 'after-review',
};
const none: CallRecordingSettings = { ...all, mode: 'none' };

// 5550123 is not a full international number, so it can match no exception and the mode decides:
// recorded under all, not under none.
test.each([
  [all, ana, false],
  [all, ben, true],
  [all, '5550123', true],
  [all, undefined, true],
  [none, ana, false],
  [none, ben, true],
  [none, '5550123', false],
])('%j and a call with %s', (settings, number, recordAudio) => {
  expect(resolveCallAudio(settings, number)).toEqual({
    recordAudio,
    audioRetention: 'after-review',
  });
});

test('exceptions are added to the mode in force, or to the one named', () => {
  // The word is dropped because it is no number, and ana is listed already, so only ben is added.
  expect(setRecordingException(all, [ben, 'reception', ana], true).exceptWhenAll).toEqual([
    ana,
    ben,
  ]);
  expect(setRecordingException(all, [ana], true, 'none').recordWhenNone).toEqual([ben, ana]);
  const twice = { ...all, exceptWhenAll: [ana, ben, ana] };
  expect(setRecordingException(twice, [ana], false).exceptWhenAll).toEqual([ben]);
  // Adding a number that is already there changes nothing, so the very same object must come back,
  // not a copy.
  expect(setRecordingException(all, [ana], true)).toBe(all);
});

test('a document is saved with each number once, and nothing that came along with it', () => {
  const received = { ...all, exceptWhenAll: [ana, ben, ana], revision: 4 };
  expect(normalizeCallRecordingSettings(received)).toStrictEqual({
    ...all,
    exceptWhenAll: [ana, ben],
  });
});

test('a stored document is taken as it is, or not at all', () => {
  expect(storedCallRecordingSettings(all)).toBe(all);
  expect(storedCallRecordingSettings({ ...all, exceptWhenAll: ['555 0123'] })).toBe(
    defaultCallRecordingSettings,
  );
});
