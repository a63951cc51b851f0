/*
 * Checks when a contact resync runs, how its failures are counted and how a wipe holds back its
 * writes. The tests put records into a memory store under the real key, and the first two fix the
 * clock, so that ages come out to the minute.
 */
import { createMemoryStore, settle } from '../storage/memoryStore.fixture';
import { createContactResync, forgetContactResync } from './contactResync';
import type { ContactResyncOptions } from './contactResyncSchedule';

const MINUTE = 60_000;
const now = 10_000 * MINUTE;
const key = 'vizez-contact-resync:maya:book';
const ago = (minutes: number, failures: number) =>
  JSON.stringify({ attemptedAt: now - minutes * MINUTE, failures, permission: 'granted' });
const complete = async () => ({ complete: true });

// With no failures the wait is 360 minutes. After three it is 15 * 2 ** 2 = 60, and after six 15 *
// 2 ** 5 = 480 is capped at 360. An attempt dated in the future counts as due, and so does a
// record that can't be parsed.
test.each<[string | null, ContactResyncOptions, boolean]>([
  [null, {}, true],
  [null, { checkpoint: `${now - MINUTE}`, previous: 'granted', permission: 'granted' }, false],
  [`${now - MINUTE}`, {}, false],
  ['{"failures":"many"}', {}, true],
  [ago(359, 0), {}, false],
  [ago(360, 0), {}, true],
  [ago(59, 3), {}, false],
  [ago(60, 3), {}, true],
  [ago(360, 6), {}, true],
  [ago(-1, 0), {}, true],
  [ago(1, 0), { explicit: true }, true],
  [ago(1, 0), { permission: 'limited' }, true],
])('with %s stored and %j it runs: %s', async (stored, options, runs) => {
  const store = createMemoryStore();
  if (stored) await store.setItem(key, stored);
  expect(await createContactResync(store, () => now).run('maya:book', complete, options)).toBe(
    runs,
  );
});

test('attempts count as failed until one is complete, and never overlap', async () => {
  const store = createMemoryStore();
  const resync = createContactResync(store, () => now);
  const failures = async () => JSON.parse((await store.getItem(key)) ?? '').failures;
  const attempt = (work: Parameters<typeof resync.run>[1]) =>
    resync.refresh('maya:book', work, { explicit: true });
  await expect(attempt(() => Promise.reject(new Error('Denied.')))).rejects.toThrow('Denied.');
  expect(await failures()).toBe(1);
  for (let round = 0; round < 7; round += 1) await attempt(async () => ({ complete: false }));
  // One rejection and seven incomplete rounds make eight, but the stored count stops at 6.
  expect(await failures()).toBe(6);
  const running = attempt(complete);
  // The very same promise comes back, so the second call's work is never started.
  expect(attempt(complete)).toBe(running);
  expect(await resync.run('maya:book', complete, { explicit: true })).toBe(false);
  expect([await running, await failures()]).toEqual([{ complete: true }, 0]);
});

test('a scheduler from before a wipe writes nothing, a later one only after it', async () => {
  const store = createMemoryStore();
  const before = createContactResync(store);
  forgetContactResync(
    'maya',
    settle().then(() => store.removeItem(key)),
  );
  // This scheduler was made before the wipe, so its work runs but its record is dropped.
  await before.run('maya:old', complete);
  await createContactResync(store).run('maya:book', complete);
  await settle();
  expect(await store.getAllKeys()).toEqual([key]);
});
