/*
 * Tests how stored setup records are parsed and how the progress store keeps them through loads,
 * saves and wipes. The store lives in module state that is not reset between tests, so each test
 * uses account ids of its own. Store tests seed or spy on workspaceCacheStore, then wait with
 * settled, because loads and saves return no promise.
 */
import { forgetAccountKeys, workspaceCacheStore } from '@/data';
import { parseLegacyProgress, parseProgress } from './parseProgress';
import {
  loadProgress,
  onboardingKeyOwner,
  progressOf,
  saveProgress,
  subscribeProgress,
} from './progressStore';

const active = { status: 'active', step: 'line' } as const;
/**
 * A timer fires after the promise callbacks already queued, which lets the store's chained reads
 * finish first.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));
const store = (key: string, value: unknown) =>
  workspaceCacheStore.setItem(key, JSON.stringify(value));

afterEach(() => jest.restoreAllMocks());

// An unknown key or a bad optional field goes alone, while a missing status or unknown step costs
// the whole record. In the second row "Att" fails for its capital and "port" is no SetupPath; in
// the third, 17 digits are one too many.
test.each([
  [{ status: 'done', step: 'ready', cell: '+14155550134' }, { status: 'done' }],
  [
    { ...active, number: '1234', cell: '+1 415', carrier: 'Att', path: 'port', more: 1 },
    { ...active, number: '1234' },
  ],
  [
    { ...active, number: '1'.repeat(17), cell: '+14155550134', carrier: 'us-att', path: 'new' },
    { ...active, cell: '+14155550134', carrier: 'us-att', path: 'new' },
  ],
  [{ status: 'active', step: 'number' }, null],
  [{ step: 'line' }, null],
  [[], null],
  ['done', null],
])('the stored %j reads as %j', (stored, read) => {
  expect(parseProgress(JSON.stringify(stored))).toEqual(read);
});

test.each([
  ['number', 'pick'],
  ['ready', 'calling'],
  ['line', 'line'],
])('the old step "%s" resumes as "%s"', (old, step) => {
  const read = parseLegacyProgress(JSON.stringify({ ...active, step: old, path: 'new' }));
  expect(read).toEqual({ ...active, step, path: 'new' });
});

test('the old key counts only while the current one is empty', async () => {
  await store('vizez-onboarding-v1:old', { status: 'skipped' });
  await store('vizez-onboarding-v1:both', { status: 'skipped' });
  // Broken text under the current key still counts as present, so "both" reads as null and its old
  // record is not consulted.
  await workspaceCacheStore.setItem('vizez-onboarding-v2:both', '{broken');
  for (const id of ['old', 'both', 'new']) loadProgress(id);
  expect(progressOf('old')).toBeUndefined();
  await settled();
  expect(['old', 'both', 'new'].map(progressOf)).toEqual([{ status: 'skipped' }, null, null]);
});

test('a storage that fails counts as empty, and a save holds all the same', async () => {
  const read = jest.spyOn(workspaceCacheStore, 'getItem').mockRejectedValue(new Error('Full'));
  jest.spyOn(workspaceCacheStore, 'setItem').mockRejectedValue(new Error('Full'));
  loadProgress('full');
  // The first load is still under way, so this one starts no second read. That read fails on the
  // current key, before the legacy key is tried, hence a single call.
  loadProgress('full');
  await settled();
  expect(read).toHaveBeenCalledTimes(1);
  expect(progressOf('full')).toBeNull();
  saveProgress('full', active);
  await settled();
  expect(progressOf('full')).toBe(active);
});

test('a save wins over a load under way, and the same record is written once', async () => {
  await store('vizez-onboarding-v2:race', { status: 'active', step: 'choose' });
  const write = jest.spyOn(workspaceCacheStore, 'setItem');
  const told = jest.fn();
  const stop = subscribeProgress(told);
  loadProgress('race');
  saveProgress('race', active);
  // An undefined cell makes no difference to sameData, so this save neither writes nor tells the
  // listeners.
  saveProgress('race', { ...active, cell: undefined });
  await settled();
  stop();
  expect(progressOf('race')).toBe(active);
  expect(write.mock.calls).toEqual([['vizez-onboarding-v2:race', JSON.stringify(active)]]);
  expect(told).toHaveBeenCalledTimes(1);
});

test('a wipe takes both keys of the account alone, and nothing that was under way survives it', async () => {
  // The id "gone2" begins with "gone", so matching keys by prefix would wipe the wrong account
  // too.
  for (const key of ['v1:gone', 'v2:gone', 'v2:gone2'])
    await store(`vizez-onboarding-${key}`, active);
  loadProgress('gone');
  const wipe = forgetAccountKeys('gone', 'identity', [onboardingKeyOwner]);
  // This save and the load after it fall within the wipe, when the account is blocked, so both are
  // ignored.
  saveProgress('gone', { status: 'done' });
  loadProgress('gone');
  await wipe;
  await settled();
  const keys = await workspaceCacheStore.getAllKeys();
  expect(keys.filter((key) => key.includes('gone'))).toEqual(['vizez-onboarding-v2:gone2']);
  // Undefined means not read yet. Once the wipe is over, a new load finds both keys empty and
  // holds null.
  expect(progressOf('gone')).toBeUndefined();
  loadProgress('gone');
  await settled();
  expect(progressOf('gone')).toBeNull();
});
