/*
 * Runs the number field's sync against a simulated field on fake timers, with the real US
 * formatting. The field takes 30 ms to show a write, so keys can land before, during and after
 * one. The tests type or replace text at chosen moments, then check what was written and what the
 * field ends up showing.
 */
import { typedNumber } from '@/presentation';
import { createNumberFieldSync, type FieldText } from './numberFieldSync';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const pass = jest.advanceTimersByTimeAsync;

/** A field that a write takes 30 ms to reach. */
function openField(opening = '') {
  const field = { text: '', fails: false, writes: [] as FieldText[] };
  const sync = createNumberFieldSync({
    opening,
    quietMs: 400,
    edit: (change) => typedNumber(change, 'US'),
    async write(wanted) {
      field.writes.push(wanted);
      if (field.fails) return false;
      await new Promise((resolve) => setTimeout(resolve, 30));
      field.text = wanted.text;
      return true;
    },
  });
  sync.start();
  // A key is added to what the field shows at that moment, which may be older than a write still
  // on its way.
  const type = (key: string) => sync.change((field.text += key), field.text.length);
  return { field, sync, type };
}

test('nothing is written between fast keys, and leaving the field writes at once', async () => {
  const { field, sync, type } = openField();
  // Each key comes 1 ms before the 400 ms of quiet are over and starts the wait anew.
  for (const key of '2025550') {
    type(key);
    await pass(399);
  }
  expect(field.writes).toEqual([]);
  sync.settle();
  expect(field.writes).toEqual([{ text: '(202) 555-0', caret: 11 }]);
});

// A write starts after 400 ms and lands at 430, so 410 and 429 put a key in the middle of it and
// 431 right behind it.
test.each([390, 410, 429, 431, 450, 840])('keys %i ms apart lose no digit', async (gapMs) => {
  const { field, type } = openField();
  for (const key of '2025550112') {
    type(key);
    await pass(gapMs);
  }
  await pass(2000);
  expect(field.text).toBe('(202) 555-0112');
});

test.each(['', '9'])('a number that is replaced by "%s" leaves no digit behind', async (text) => {
  const { field, sync, type } = openField();
  // Two bursts cause two writes, so a shorter, older text is still remembered when the replacement
  // comes.
  for (const keys of ['2025', '550112']) {
    type(keys);
    await pass(500);
  }
  sync.change((field.text = text));
  await pass(500);
  expect(field.text).toBe(text);
});

test('a prefilled number is written at once, and its echo changes nothing', async () => {
  const { field, sync } = openField('(202) 555-0112');
  await pass(30);
  sync.change(field.text);
  await pass(2000);
  expect(field.writes).toEqual([{ text: '(202) 555-0112', caret: 14 }]);
});

// Written texts are remembered for 2000 ms, so the last case comes after the opening number has
// been forgotten.
test.each([40, 500, 1900, 3000])(
  'a whole number takes the place of a prefilled one that appeared %i ms ago',
  async (ago) => {
    const { field, sync } = openField('(415) 555-0131');
    await pass(ago);
    sync.change((field.text = '4155550121'), 10);
    await pass(500);
    expect(field.text).toBe('(415) 555-0121');
  },
);

test('a key takes the place of a selected number that has just appeared', async () => {
  const { field, sync } = openField('(415) 555-0131');
  await pass(1000);
  sync.change((field.text = '4'), 1);
  await pass(500);
  expect(field.text).toBe('4');
});

test('failed writes are given up until the next key, and end with the field', async () => {
  const { field, sync, type } = openField();
  field.fails = true;
  type('2025');
  await pass(10_000);
  // The first attempt and 40 retries, 50 ms apart. The next key resets the count, and stop then
  // cancels the retry that is already scheduled.
  expect(field.writes).toHaveLength(41);
  type('5');
  await pass(400);
  sync.stop();
  await pass(10_000);
  expect(field.writes).toHaveLength(42);
});
